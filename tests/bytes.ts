/**
 * Gives two lowercase digits per byte: 10 becomes "0a".
 */
export const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');

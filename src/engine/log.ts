const quiet = import.meta.env?.PROD || import.meta.env?.MODE === 'test';

/** Debug output, silent in production and in tests. Warnings and errors go to the console directly. */
export const log: (...what: unknown[]) => void = quiet ? () => {} : (...what) => console.log(...what);

const quiet = import.meta.env?.PROD || import.meta.env?.MODE === 'test';

/** Debug chatter: silent in a built page and in tests. Warnings and errors go to the console directly. */
export const log: (...what: unknown[]) => void = quiet ? () => {} : (...what) => console.log(...what);

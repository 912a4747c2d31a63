/** Returns a random integer from 0 up to, but not including, `limit`. */
export type Random = (limit: number) => number;

/** Creates a random number generator. The same seed always gives the same sequence of numbers. */
export function randomFrom(seed: number): Random {
  let state = seed | 0;
  return limit => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return Math.floor((((mixed ^ (mixed >>> 14)) >>> 0) * limit) / 2 ** 32);
  };
}

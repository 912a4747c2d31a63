/** Copies the items from `start` (inclusive) to `end` (exclusive). */
export function cloneArray<T>(org: readonly T[], start = 0, end = org.length) {
  return org.slice(start, end);
}

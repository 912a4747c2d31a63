/** Copies the items from `start` up to but not including `end`. */
export function cloneArray<T>(org: readonly T[], start = 0, end = org.length) {
  return org.slice(start, end);
}

/** The items from `start` up to, not including, `end` in a new list. */
export function cloneArray<T>(org: readonly T[], start = 0, end = org.length) {
  return org.slice(start, end);
}

// Unused: returns a random number between two bounds.

export function randomItemData(min: number, max: number): number {
  return min + Math.random() * (max - min);
}

import type { Rect } from './matrix';

/** The visible part of the world in design units, and the part of it that no notch or bar covers. */
export const display: { visible: Rect; safe: Rect } = {
  visible: { x: 0, y: 0, width: 1080, height: 1920 },
  safe: { x: 0, y: 0, width: 1080, height: 1920 },
};

/**
 * Fits the game into its window: a tall one shows more of the world, a wide one gets bars at the sides. `covered` are
 * the edges under notches and bars, clockwise from the top. All in pixels; returns how many a design unit has.
 */
export function fitInto(width: number, height: number, covered: readonly number[]): number {
  const scale = Math.min(width / 1080, height / 1920);
  const [top = 0, right = 0, bottom = 0, left = 0] = covered.map(pixels => pixels / scale);
  const visible = height / scale;
  display.visible = { x: 0, y: 0, width: 1080, height: visible };
  display.safe = { x: left, y: bottom, width: 1080 - left - right, height: visible - top - bottom };
  return scale;
}

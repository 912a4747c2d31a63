import type { Rect } from './matrix';

export const display: {
  /** The visible part of the world, in design units. */
  visible: Rect;
  /** The part of `visible` that no notch or system bar covers. */
  safe: Rect;
} = {
  visible: { x: 0, y: 0, width: 1080, height: 1920 },
  safe: { x: 0, y: 0, width: 1080, height: 1920 },
};

/**
 * Fits the world into a window of the given size in pixels. Tall windows show more of the world, and wide
 * windows get bars at the sides. Returns the number of pixels per design unit.
 */
export function fitDisplay(width: number, height: number, safeAreaInsets: readonly number[]): number {
  const scale = Math.min(width / 1080, height / 1920);
  const [top = 0, right = 0, bottom = 0, left = 0] = safeAreaInsets.map(pixels => pixels / scale);
  const visible = height / scale;
  display.visible = { x: 0, y: 0, width: 1080, height: visible };
  display.safe = { x: left, y: bottom, width: 1080 - left - right, height: visible - top - bottom };
  return scale;
}

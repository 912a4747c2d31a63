/*
 * Checks the scale and the visible and safe areas that `fitDisplay` derives from window sizes and
 * insets.
 */
import { expect, test } from 'vitest';
import { display } from '.';
import { fitDisplay } from './display';

// Insets run top, right, bottom, left. The tall phone's scale is 1/3, so 30 and 10 pixels become
// 90 and 30 units.
test.each([
  ['a 9:16 phone', [360, 640], [], 1920, { x: 0, y: 0, width: 1080, height: 1920 }],
  ['a tall phone with a notch', [360, 800], [30, 0, 10, 0], 2400, { x: 0, y: 30, width: 1080, height: 2280 }],
  ['a notch at the left', [540, 960], [0, 0, 0, 20], 1920, { x: 40, y: 0, width: 1040, height: 1920 }],
  ['a tablet', [768, 960], [], 1920, { x: 0, y: 0, width: 1080, height: 1920 }],
] as const)('the whole game is visible on %s', (_, [width, height], insets, visibleHeight, safe) => {
  const scale = fitDisplay(width, height, insets);
  expect(1080 * scale).toBeLessThanOrEqual(width);
  expect(display.visible.height * scale).toBeCloseTo(height);
  expect(display).toEqual({ visible: { x: 0, y: 0, width: 1080, height: visibleHeight }, safe });
});

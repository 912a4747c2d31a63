/*
 * Checks which rectangles and texture shares `nineSlice` gives for fills along both axes, for
 * borders, and for a node smaller than its borders.
 */
import { expect, test } from 'vitest';
import type { Fill } from './drawables';
import { nineSlice } from './nineSlice';

/**
 * The node is twice as wide as the picture, so a quarter of it is 50 units. Only the horizontal
 * texture shares are kept, so a vertical fill reads 0 to 1 here.
 */
const drawn = (fill: Fill, border?: number[]) =>
  nineSlice({ width: 200, height: 100 }, { width: 100, height: 100 }, border, fill).map(
    ({ left, top, right, bottom, uv }) => [left, top, right, bottom, uv[0], uv[2]],
  );

test.each<[string, Fill, number[] | undefined, number[][]]>([
  ['the left quarter', { axis: 'x', start: 0, range: 0.25 }, undefined, [[0, 0, 50, 100, 0, 0.25]]],
  [
    'the part to the left of `start`, if `range` is negative',
    { axis: 'x', start: 0.25, range: -1 },
    undefined,
    [[0, 0, 50, 100, 0, 0.25]],
  ],
  ['nothing, if `range` is 0', { axis: 'x', start: 0, range: 0 }, undefined, []],
  [
    'the whole image, if `range` is too long',
    { axis: 'x', start: 0, range: 1.5 },
    undefined,
    [[0, 0, 200, 100, 0, 1]],
  ],
  ['the lowest quarter', { axis: 'y', start: 0, range: 0.25 }, undefined, [[0, 75, 200, 100, 0, 1]]],
  [
    'the left half of an image with borders',
    { axis: 'x', start: 0, range: 0.5 },
    [20, 0, 20, 0],
    [
      [0, 0, 20, 100, 0, 0.2],
      [20, 0, 100, 100, 0.2, 0.5],
    ],
  ],
])('a sprite with `fill` shows %s', (_, fill, border, expected) => {
  expect(drawn(fill, border)).toEqual(expected);
});

test('the borders of an image shrink if the node is too small for them', () => {
  // Borders of 30 and 10 need 40 units but the node has 20, so both are halved to 15 and 5. The
  // middle has no width left and gives no rectangle.
  const [first, last] = nineSlice({ width: 20, height: 10 }, { width: 100, height: 10 }, [30, 0, 10, 0]);
  expect(first).toMatchObject({ left: 0, right: 15, uv: [0, 0, 0.3, 1] });
  expect(last).toMatchObject({ left: 15, right: 20, uv: [0.9, 0, 1, 1] });
});

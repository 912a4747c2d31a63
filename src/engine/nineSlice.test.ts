import { expect, test } from 'vitest';
import type { Fill } from './drawables';
import { nineSlice } from './nineSlice';

const drawn = (fill: Fill, border?: number[]) =>
  nineSlice({ width: 200, height: 100 }, { width: 100, height: 100 }, border, fill).map(
    ({ left, top, right, bottom, uv }) => [left, top, right, bottom, uv[0], uv[2]],
  );

test.each<[string, Fill, number[] | undefined, number[][]]>([
  ['a range from the start', { axis: 'x', start: 0, range: 0.25 }, undefined, [[0, 0, 50, 100, 0, 0.25]]],
  [
    'backwards from a given start',
    { axis: 'x', start: 0.25, range: -1 },
    undefined,
    [[0, 0, 50, 100, 0, 0.25]],
  ],
  ['nothing', { axis: 'x', start: 0, range: 0 }, undefined, []],
  ['at most the whole node', { axis: 'x', start: 0, range: 1.5 }, undefined, [[0, 0, 200, 100, 0, 1]]],
  ['upwards', { axis: 'y', start: 0, range: 0.25 }, undefined, [[0, 75, 200, 100, 0, 1]]],
  [
    'a part of the stretched middle',
    { axis: 'x', start: 0, range: 0.5 },
    [20, 0, 20, 0],
    [
      [0, 0, 20, 100, 0, 0.2],
      [20, 0, 100, 100, 0.2, 0.5],
    ],
  ],
])('fills %s', (_, fill, border, expected) => {
  expect(drawn(fill, border)).toEqual(expected);
});

test('a border larger than the node shrinks', () => {
  const [first, last] = nineSlice({ width: 20, height: 10 }, { width: 100, height: 10 }, [30, 0, 10, 0]);
  expect(first).toMatchObject({ left: 0, right: 15, uv: [0, 0, 0.3, 1] });
  expect(last).toMatchObject({ left: 15, right: 20, uv: [0.9, 0, 1, 1] });
});

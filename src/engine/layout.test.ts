/*
 * Boots small scenes, changes the height of the visible area and compares the resulting positions
 * and sizes. In the canvas tests, a frame runs after each change of height, before the layout is
 * read. The table-driven test needs no frame of its own, because a stack arranges its children
 * when it is enabled. `display` is shared, so each test that changes the height ends with it back
 * at 1920.
 */
import { expect, test } from 'vitest';
import { bottom, CanvasRoot, display, GrowWithScreen, Pin, part, prefab, Stack, top, use } from '.';
import { boot, find, frame } from './drive';

test('a pinned node follows the edges of its parent, even after the node has been moved', async () => {
  const box = prefab({ size: [100, 40], pos: [7, top(100)], name: 'top' });
  const canvas = prefab({
    name: 'canvas',
    with: [part(CanvasRoot)],
    children: [
      use(box),
      use(box, { name: 'bottom', pos: [7, bottom(100)] }),
      use(box, { name: 'free', pos: [7, 100] }),
      {
        name: 'all',
        fill: true,
        pos: [0, -20],
        children: [{ ...box.root, name: 'inner', pos: [0, top(0)] }],
      },
    ],
  });
  await boot({ scene: prefab({ children: [canvas] }) }, 'scene');
  const heights = () =>
    ['top', 'bottom', 'free', 'all', 'all/inner'].map(name => find(`canvas/${name}`).worldPosition.y);
  // The canvas centre is at 960, so `free` is at 960 + 100. `all` is at 940 and 1920 high, which
  // puts its upper edge, and `inner`, at 1900.
  expect(heights()).toEqual([1820, 100, 1060, 940, 1900]);
  // `top(100)` measures to the centre of the node, `Pin.top` to its upper edge: 100 - 40 / 2 = 80.
  expect(find('canvas/top').get(Pin)!.top).toBe(80);

  // Moves the node down by 60, from 860 to 800. The pin only adds the 240 by which the parent's
  // edge moves, so the offset survives: 1200 + 800 + 240 = 2240.
  find('canvas/top').position = { x: 0, y: 800 };
  display.visible = { ...display.visible, height: 2400 };
  frame();
  expect(heights()).toEqual([2180 + 60, 100, 1300, 1180, 2380]);
  expect([find('canvas/all').height, find('canvas/free').get(Pin)!.top]).toEqual([2400, undefined]);

  const pin = find('canvas/top').get(Pin)!;
  // The margin is 80 + 60 = 140 after the move, so this makes it 170 and shifts the node down by
  // 30.
  pin.top! += 30;
  // Now both edges are pinned, so the node stretches instead of moving: 2400 - 170 - 0 = 2230.
  pin.bottom = 0;
  expect([pin.top, pin.bottom, find('canvas/top').height]).toEqual([170, 0, 2230]);
  display.visible = { ...display.visible, height: 1920 };
  frame();
});

test('a node can move up and grow on tall screens', async () => {
  const node = prefab({ pos: [0, bottom(100, 0.25)], with: [part(GrowWithScreen)] });
  const canvas = prefab({
    name: 'canvas',
    with: [part(CanvasRoot)],
    children: [use(node, { name: 'node' })],
  });
  await boot({ scene: prefab({ children: [canvas] }) }, 'scene');
  // Returning to 1920 shows that rise and scale do not accumulate. At 2400, the node rises by 0.25
  // * 480 = 120 and grows by 2400 / 1920 = 1.25.
  const layouts = [1920, 2400, 1920].map(height => {
    display.visible = { ...display.visible, height };
    frame();
    const { worldPosition, scale } = find('canvas/node');
    return [worldPosition.y, scale.y];
  });
  expect(layouts).toEqual([
    [100, 1],
    [220, 1.25],
    [100, 1],
  ]);
});

test.each<
  [string, Partial<Stack>, anchor: [number, number], places: [number, number][], size: [number, number]]
>([
  [
    'a row',
    { gap: 10 },
    [0.5, 0.5],
    [
      [-65, 5],
      [-5, 5],
      [60, 5],
    ],
    [170, 0],
  ],
  [
    'an overlapping row from the left',
    { gap: -20 },
    [0, 0.5],
    [
      [20, 5],
      [50, 5],
      [85, 5],
    ],
    [110, 0],
  ],
  [
    'a column from the top',
    { axis: 'y', gap: 5 },
    [0.5, 1],
    [
      [5, -20],
      [5, -65],
      [5, -110],
    ],
    [0, 130],
  ],
  [
    'several lines',
    { perLine: 2, gap: 10, lineGap: 10 },
    [0.5, 1],
    [
      [-35, -20],
      [25, -20],
      [0, -70],
    ],
    [110, 90],
  ],
])('a stack arranges its active children in %s', async (_, fields, anchor, places, size) => {
  // The 5 shows which axis a stack leaves alone: with a single line, only the coordinate along its
  // axis changes.
  const child = (width: number, active = true) => ({
    size: [width, 40] as const,
    pos: [5, 5] as const,
    active,
  });
  // The inactive child must take no space: 40 + 60 + 50 and two gaps of 10 make the row 170 long.
  const items = [child(40), child(99, false), child(60), child(50)];
  const stack = { name: 'stack', anchor, children: items, with: [part(Stack, { ...fields, hug: true })] };
  await boot({ scene: prefab({ children: [stack] }) }, 'scene');
  const { children, width, height } = find('stack');
  const shown = children.filter(child => child.active);
  expect([shown.map(({ position: { x, y } }) => [x, y]), [width, height]]).toEqual([places, size]);
});

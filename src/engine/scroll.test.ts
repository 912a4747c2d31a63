/*
 * Drives a `ScrollArea` with simulated touches and reads the result from the position of its
 * content. The area is 100 high and the rows are 500, so the offset ranges from 0 to 400 at rest.
 * Each test starts with a freshly booted scene. In every drag, the move that crosses the threshold
 * of 12 units only takes over the touch; the content follows from the next move on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Button, part, prefab, ref, ScrollArea } from '.';
import { boot, drag, find, frame, run } from './drive';
import { pointer } from './touch';

const rows = { name: 'rows', size: [100, 500], anchor: [0.5, 1], with: [part(Button)] } as const;
const list = prefab({
  name: 'list',
  pos: [500, 500],
  size: [100, 100],
  with: [part(ScrollArea, { content: ref('rows') })],
  children: [rows],
});
/**
 * At offset 0 the content sits at the upper edge of the area, 50 above its centre, so 50 is
 * subtracted.
 */
const offset = () => find('list/rows').position.y - 50;
const at = (y: number) => ({ x: 500, y });

beforeEach(() => boot({ scene: prefab({ children: [list] }) }, 'scene'));

test('a list starts at the top when it is opened again', () => {
  drag([460, 500, 540].map(at));
  expect(offset()).toBeGreaterThan(0);
  find('list').active = false;
  find('list').active = true;
  expect(offset()).toBe(0);
});

test('a list that fits into its area does not scroll', () => {
  find('list/rows').height = 80;
  drag([460, 500, 540].map(at));
  expect(offset()).toBe(0);
});

test('a tap that slips a little still clicks a row, even after a cancelled touch', () => {
  const clicked = vi.fn();
  find('list/rows').on('click', clicked);
  drag([500, 508].map(at));
  expect([clicked.mock.calls.length, offset()]).toEqual([1, 0]);
  // The step to 480 takes over the touch and the step to 500 scrolls by 20. The cancelled drag
  // keeps this offset, which is why 20 is expected below.
  pointer.down(at(460));
  for (const y of [480, 500]) pointer.move(at(y));
  pointer.cancel();
  drag([500, 508].map(at));
  expect([clicked.mock.calls.length, offset()]).toEqual([2, 20]);
  find('list/rows').on('cancel', () => pointer.cancel(), true); // while the list takes over the touch
  pointer.down(at(460));
  pointer.move(at(480));
  drag([500, 508].map(at));
  expect([clicked.mock.calls.length, offset()]).toEqual([3, 20]);
});

test('a list keeps moving after a flick, stops under a finger, and springs back from its ends', async () => {
  // Runs a frame after every move, because `update` derives the velocity from the distance dragged
  // per frame. Returns the offset at the moment the finger is lifted.
  const flick = (...path: number[]) => {
    pointer.down(at(path[0]!));
    for (const y of path) {
      pointer.move(at(y));
      frame();
    }
    pointer.up(at(path.at(-1)!));
    return offset();
  };
  const lifted = flick(460, 475, 480, 485);
  await run(0.1);
  expect(offset()).toBeGreaterThan(lifted + 10);
  // A finger that merely rests on the list must stop it, before any drag begins.
  pointer.down(at(500));
  const caught = offset();
  await run(0.1);
  expect(offset()).toBe(caught);
  pointer.up(at(500));
  flick(460, 475, 480, 485);
  await run(3);
  expect(offset()).toBeLessThan(300);

  const ends: number[][] = [];
  for (const [path, end] of [
    [[460, 480, 540], 'toBottom'],
    [[540, 520, 460], 'toTop'],
  ] as const) {
    // Starting at an end, the last move of 60 units pulls the content past it: to 460 at the
    // bottom or -60 at the top.
    find('list').get(ScrollArea)![end]();
    const pulled = flick(...path);
    frame();
    const returning = offset();
    await run(1);
    ends.push([Math.sign(pulled - returning), Math.sign(returning - offset()), offset()]);
  }
  // The signs show that the content was still on its way back after one frame and approached the
  // end from outside. The last number is exact, because the spring snaps to the end once it is
  // less than 1 unit away.
  expect(ends).toEqual([
    [1, 1, 400],
    [-1, -1, 0],
  ]);
});

test('two fingers scroll a list one after the other, and do not click its rows', () => {
  const clicked = vi.fn();
  find('list/rows').on('click', clicked);
  pointer.down(at(460), 1);
  pointer.move(at(480), 1);
  pointer.move(at(500), 1);
  pointer.down(at(470), 2);
  pointer.move(at(490), 2);
  // The second finger moved by 20 as well, but is ignored while the first one drags.
  expect(offset()).toBe(20);
  pointer.up(at(500), 1);
  pointer.move(at(510), 2);
  pointer.move(at(530), 2);
  // After the first finger is lifted, the move to 510 takes over and the move to 530 adds 20 to
  // the offset.
  expect(offset()).toBe(40);
  pointer.up(at(530), 2);
  expect(clicked).not.toHaveBeenCalled();
});

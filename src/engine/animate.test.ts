/*
 * Plays sequences on a node B inside a node A, in a scene that is booted again before each test.
 * The tests advance the game by hand and then compare values and logged callbacks. They cover the
 * timing of steps, world positions, and sequences that end early.
 */
import { beforeEach, expect, test } from 'vitest';
import { animate, prefab, stopAnimations } from '.';
import { boot, find, frame, run } from './drive';

beforeEach(async () => {
  await boot({ scene: prefab({ children: [{ name: 'A', children: [{ name: 'B' }] }] }) }, 'scene');
});

test('a sequence runs its steps in order, even on a hidden node', async () => {
  const node = find('A/B');
  const log: string[] = [];
  const note = () => log.push(`${node.position.x} ${node.angle}`);
  find('A').active = false;
  animate(node)
    .to({ position: { x: 100, y: 0 } }, 1.5)
    .call(note)
    .wait(0.5)
    .call(() => {
      node.angle = 10;
    })
    .to({ angle: 20 }, 0.25, 'quadIn')
    .call(note)
    .times(2)
    .start();
  // `start()` has already read x = 0, so halfway x is 50. Starting from this new value would give
  // 75.
  node.position = { x: 50, y: 0 };
  await run(0.75);
  expect(node.position.x).toBeCloseTo(50);
  // Two passes of 2.25 s end at 4.5 s. This stops one frame earlier, before the last callback.
  await run(3.75 - 1 / 60);
  expect(log).toEqual(['100 0', '100 20', '100 20']);
  await run(1 / 60);
  expect(log).toEqual(['100 0', '100 20', '100 20', '100 20']);
  await run(1);
  expect(log.length).toBe(4);
});

test('a node whose world position is animated does not follow its parent', () => {
  const node = find('A/B');
  find('A').angle = 90;
  animate(node)
    .to({ worldPosition: { x: 100, y: 200 } }, 1)
    .start();
  frame(0.5);
  expect(node.worldPosition).toEqual({ x: expect.closeTo(50), y: expect.closeTo(100) });
  // Shifts the node only until the next frame, which writes its world position again.
  find('A').position = { x: 500, y: -300 };
  frame(0.25);
  expect(node.worldPosition).toEqual({ x: expect.closeTo(75), y: expect.closeTo(150) });
});

test('an animation runs no callbacks after it has been stopped or its target has been destroyed', () => {
  const calls: string[] = [];
  const call = (name: string) => () => void calls.push(name);
  const plain = { x: 0 };
  animate(find('A/B')).wait(0.5).call(call('node')).start();
  animate(plain).to({ x: 8 }, 1).call(call('plain')).start();
  animate(plain).to({ x: 4 }, 1).call(call('later')).start();
  // The callback can use `own`, because `start()` itself runs no callbacks.
  const own = animate(find('A'))
    .call(call('first'))
    .call(() => own.stop())
    .call(call('never'))
    .forever()
    .start();
  find('A/B').destroy();
  // Halfway, the animations of `plain` write 4 and then 2.
  frame(0.5);
  // Both animations of `plain` change x. The one that was started last determines the value.
  expect([plain.x, calls]).toEqual([2, ['first']]);
  stopAnimations(plain);
  frame(1);
  expect([plain.x, calls]).toEqual([2, ['first']]);
});

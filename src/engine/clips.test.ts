/*
 * Plays two clips in a booted scene and checks poses and completion calls as time passes. The
 * steps share one player, so each continues from the clip and time that the last one left.
 * `onComplete` chains the clips and logs their ends in `done`.
 */
import { expect, test, vi } from 'vitest';
import { ClipPlayer, part, prefab } from '.';
import { boot, find, run } from './drive';

test('clips animate nodes, and pause while the nodes are hidden', async () => {
  const player = part(ClipPlayer, {
    autoplay: 'open',
    clips: {
      open: {
        length: 1,
        tracks: [
          {
            node: 'lid',
            set: 'angle',
            keys: [
              [0, 0],
              [0.5, 0],
              [1, 90],
            ],
          },
          {
            node: 'lid',
            set: 'active',
            keys: [
              [0, false],
              [0.25, true],
            ],
          },
        ],
      },
      idle: {
        length: 0.5,
        tracks: [
          {
            node: '.',
            set: 'scale',
            keys: [
              [0, { x: 1, y: 1 }],
              [0.5, { x: 2, y: 1 }],
            ],
          },
        ],
      },
    },
  });
  await boot(
    { scene: prefab({ children: [{ name: 'box', with: [player], children: [{ name: 'lid' }] }] }) },
    'scene',
  );
  const box = find('box');
  const lid = find('box/lid');
  const clip = box.get(ClipPlayer)!;
  const done: string[] = [];
  clip.onComplete = () => {
    done.push('open');
    clip.onComplete = () => {
      done.push('idle');
      // The third entry marks idle's second repetition; starting another clip here ends the loop.
      if (done.length === 3) clip.set('open', false);
    };
    clip.set('idle', true);
  };
  expect(lid.active).toBe(false);
  await run(0.75);
  expect([lid.active, lid.angle]).toEqual([true, expect.closeTo(45)]);
  box.active = false;
  await run(5);
  box.active = true;
  await run(0.2);
  // The 5 hidden seconds do not count: at 0.75 + 0.2 = 0.95 s the angle is 90 * 0.45 / 0.5 = 81.
  expect([done, lid.angle]).toEqual([[], expect.closeTo(81)]);
  await run(0.3);
  // Open ends after 0.05 s and idle starts from 0, so about 0.25 s of its 0.5 s have passed.
  expect([done, box.scale.x]).toEqual([['open'], expect.closeTo(1.5, 1)]);
  await run(0.8);
  expect([done, lid.angle]).toEqual([['open', 'idle', 'idle'], 0]);

  // `onComplete` is not called for a replaced clip, but it is called for an unknown clip.
  clip.set('idle', false);
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  clip.set('none', false);
  // An empty name returns early, so the 1 s replacement for "none" keeps running.
  clip.set('', false);
  await run(0.9);
  expect([done.length, warn.mock.calls.length]).toEqual([3, 1]);
  await run(0.2);
  expect(done.length).toBe(4);
  await run(2);
  expect(done.length).toBe(4);
});

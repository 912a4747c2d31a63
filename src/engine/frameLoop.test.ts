/*
 * Drives the loop by hand with a stubbed `requestAnimationFrame` and records the time steps passed
 * to the stage.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '.';
import { runFrames } from './frameLoop';

test('the game runs in real time, but does not jump ahead after a pause', () => {
  let next: FrameRequestCallback = () => {};
  vi.stubGlobal('requestAnimationFrame', (frame: FrameRequestCallback) => {
    next = frame;
  });
  const steps = vi.spyOn(stage, 'frame').mockImplementation(() => {});
  const start = performance.now();
  runFrames();
  for (const time of [0, 20, 60_000, 60_020]) next(start + time);
  // The first step depends on the real clock, so it is skipped; the 59.98 s gap is capped at 0.25.
  expect(steps.mock.calls.slice(1)).toEqual([[0.02], [0.25], [0.02]].map(([dt]) => [expect.closeTo(dt!)]));
});

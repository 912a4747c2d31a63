/*
 * Gives turns to the chat scheduler on fake timers and records which seats speak, with 100
 * repetitions to even out the random choices.
 */
import { expect, test, vi } from 'vitest';
import { objectMgr } from '../../../framework';
import { IChatBus } from '../interfaces';
import { SimpleAIChatBus } from './smallTalk';
import '../../../registration';

test('the other players talk only while waiting for their turn, and never right after a play', () => {
  vi.useFakeTimers();
  const said = vi.spyOn(objectMgr.Single(IChatBus), 'Process').mockReturnValue();
  const talk = new SimpleAIChatBus();
  const speakers = (acting: number) => {
    said.mockClear();
    for (let i = 0; i < 100; i++) {
      talk.Chat({ id: acting, lastTime: 15 });
      vi.advanceTimersByTime(1900);
      // The next `Chat` call stops the pending timers, so only messages due within 1.9 seconds
      // could show up here, and the quiet time lasts 2 seconds.
      expect(said.mock.calls.length).toBe(0);
    }
    for (let i = 0; i < 100; i++) {
      talk.Chat({ id: acting, lastTime: 15 });
      vi.advanceTimersByTime(15000);
    }
    return new Set(said.mock.calls.map(([{ id }]) => id));
  };
  expect([0, 1, 2].map(speakers)).toEqual([new Set([1, 2]), new Set([2]), new Set([1])]);
});

/*
 * Checks how the global event bus recognises, replaces and calls listeners. Both tests share one
 * bus and the event `x`. The listener that the first leaves behind still runs in the second, but
 * writes only to the first test's array.
 */
import { expect, test, vi } from 'vitest';
import { EventManager } from '.';

test('the event bus does not register the same callback and target twice', () => {
  const bus = EventManager.getInstance();
  const [a, b, calls] = [{}, {}, [] as unknown[]];
  function listener(this: unknown, data: unknown) {
    calls.push(this, data);
  }
  expect(bus.addEventListener('x', listener, a)).toBe(true);
  expect(bus.addEventListener('x', listener, a)).toBe(true);
  bus.addEventListener('x', listener); // ignored, because `listener` is already registered
  bus.addEventListener('x', listener, b);
  bus.dispatchEvent('x', 1);
  // Each call adds two entries, the target and the data, in the order of registration.
  expect(calls).toEqual([a, 1, b, 1]);
  // Without a target, the first match goes, which is the one with `a`, so `b` still hears the 2.
  bus.removeEventListener('x', listener);
  bus.dispatchEvent('x', 2);
  expect(calls.slice(4)).toEqual([b, 2]);
  bus.setEventListener('x', () => calls.push('only'));
  bus.dispatchEvent('x', 3);
  expect(calls.slice(6)).toEqual(['only']);
  vi.spyOn(console, 'warn').mockReturnValue();
  expect([bus.addEventListener('', listener), bus.addEventListener('x', undefined)]).toEqual([false, false]);
});

test('if a callback adds or removes listeners, the change takes effect at the next event', () => {
  const bus = EventManager.getInstance();
  const calls: string[] = [];
  const late = () => calls.push('late');
  const second = () => calls.push('second');
  const first = () => {
    calls.push('first');
    bus.removeEventListener('x', first);
    bus.removeEventListener('x', second);
    bus.addEventListener('x', late);
  };
  bus.addEventListener('x', first);
  bus.addEventListener('x', second);
  // This round runs over a copy: `second` is still called although `first` has removed it, and
  // `late` has to wait for the next round.
  bus.dispatchEvent('x', undefined);
  bus.dispatchEvent('x', undefined);
  expect(calls).toEqual(['first', 'second', 'late']);
});

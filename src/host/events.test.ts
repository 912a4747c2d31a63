import { describe, expect, test, vi } from 'vitest';
import { EventManager } from '.';

describe('the event bus', () => {
  test('knows a listener by callback and target', () => {
    const bus = EventManager.getInstance();
    const [a, b, heard] = [{}, {}, [] as unknown[]];
    function listener(this: unknown, data: unknown) {
      heard.push(this, data);
    }
    expect(bus.addEventListener('x', listener, a)).toBe(true);
    expect(bus.addEventListener('x', listener, a)).toBe(true);
    bus.addEventListener('x', listener); // any target will do
    bus.addEventListener('x', listener, b);
    bus.dispatchEvent('x', 1);
    expect(heard).toEqual([a, 1, b, 1]);
    bus.removeEventListener('x', listener);
    bus.dispatchEvent('x', 2);
    expect(heard.slice(4)).toEqual([b, 2]);
    bus.setEventListener('x', () => heard.push('only'));
    bus.dispatchEvent('x', 3);
    expect(heard.slice(6)).toEqual(['only']);
    vi.spyOn(console, 'warn').mockReturnValue();
    expect([bus.addEventListener('', listener), bus.addEventListener('x', undefined)]).toEqual([
      false,
      false,
    ]);
  });

  test('calls who was there when the event came', () => {
    const bus = EventManager.getInstance();
    const heard: string[] = [];
    const late = () => heard.push('late');
    const second = () => heard.push('second');
    const first = () => {
      heard.push('first');
      bus.removeEventListener('x', first);
      bus.removeEventListener('x', second);
      bus.addEventListener('x', late);
    };
    bus.addEventListener('x', first);
    bus.addEventListener('x', second);
    bus.dispatchEvent('x', undefined);
    bus.dispatchEvent('x', undefined);
    expect(heard).toEqual(['first', 'second', 'late']);
  });
});

/*
 * Checks that component timers pause with their component and end with it.
 */
import { expect, test } from 'vitest';
import { Component, prefab } from '.';
import { boot, find, frame, run } from './drive';

class Plain extends Component {}

test('timers run only while their component is active', async () => {
  await boot({ scene: prefab({ children: [{ name: 'A' }] }) }, 'scene');
  const root = find('A');
  const component = root.add(Plain);
  const calls: string[] = [];
  component.after(0, () => calls.push('next frame'));
  component.every(0.5, () => calls.push('tick'));
  component.after(1.2, () => calls.push('end'));
  frame(0);
  expect(calls).toEqual(['next frame']);
  await run(0.7);
  root.active = false;
  await run(5);
  expect(calls).toEqual(['next frame', 'tick']);
  root.active = true;
  // The pause does not count: 0.7 + 0.5 = 1.2 active seconds, which brings the second tick at 1.0
  // and `end` at 1.2.
  await run(0.5);
  expect(calls).toEqual(['next frame', 'tick', 'tick', 'end']);
  // The repeating timer is still running here.
  component.destroy();
  await run(1);
  expect(calls.length).toBe(4);
});

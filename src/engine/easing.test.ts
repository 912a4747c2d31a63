/*
 * Checks the end points of the named curves, then samples four of them at a quarter of the time.
 */
import { expect, test } from 'vitest';
import type { EaseName } from '.';
import { easing } from './easing';

test('every easing curve starts at 0 and ends at 1', () => {
  const families = [
    'quad',
    'cubic',
    'quart',
    'quint',
    'sine',
    'expo',
    'circ',
    'elastic',
    'back',
    'bounce',
  ] as const;
  const names: EaseName[] = ['linear', 'smooth', 'fade', 'constant'];
  for (const family of families) {
    names.push(`${family}In`, `${family}Out`, `${family}InOut`, `${family}OutIn`);
  }
  for (const name of names) {
    const ease = easing(name);
    // `backInOut` yields -0 at the start, which `toEqual` distinguishes from 0, hence `Math.abs`.
    expect([name, Math.abs(ease(0)), ease(1)]).toEqual([name, 0, 1]);
  }
  const middle = (name: EaseName) => easing(name)(0.25);
  // For `quadOutIn`, the first half gives (1 - 0.5 ** 2) / 2 = 0.375.
  expect([middle('quadIn'), middle('quadOutIn'), middle('smooth'), middle('constant')]).toEqual([
    0.0625, 0.375, 0.15625, 0,
  ]);
});

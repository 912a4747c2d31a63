import { expect, test } from 'vitest';
import { randomFrom } from './random';
import { twoStrangers } from './strangers';

test('strangers at one table have unlike names and heads, and are the same when they come again', () => {
  const random = randomFrom(1);
  const met = new Map<string, object>();
  for (let i = 0; i < 500; i++) {
    const [left, right] = twoStrangers(random);
    expect(left!.head).not.toBe(right!.head);
    for (const stranger of [left!, right!]) {
      expect(stranger).toEqual(met.get(stranger.nickname) ?? stranger);
      met.set(stranger.nickname, { ...stranger });
      stranger.cash = 0; // lost
    }
  }
  expect(met.size).toBeGreaterThan(50);
});

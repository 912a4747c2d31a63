import { expect, test } from 'vitest';
import { randomFrom } from './random';
import { twoStrangers } from './strangers';

test('computer players keep their avatar and balance, and the two at a table have different avatars', () => {
  const random = randomFrom(1);
  const met = new Map<string, object>();
  for (let i = 0; i < 500; i++) {
    const [left, right] = twoStrangers(random);
    expect(left!.avatar).not.toBe(right!.avatar);
    for (const stranger of [left!, right!]) {
      expect(stranger).toEqual(met.get(stranger.nickname) ?? stranger);
      met.set(stranger.nickname, { ...stranger });
      stranger.cash = 0; // this must not change the computer players at later tables
    }
  }
  expect(met.size).toBeGreaterThan(50);
});

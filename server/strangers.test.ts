/*
 * Seats strangers at 500 tables from one seeded generator, so each run meets the same ones.
 */
import { expect, test } from 'vitest';
import { Account, Guide } from './account';
import { randomFrom } from './random';
import { twoStrangers } from './strangers';

test('computer players keep their avatar and balance, and everybody at a table has a different avatar', () => {
  const random = randomFrom(1);
  const met = new Map<string, object>();
  for (let i = 0; i < 500; i++) {
    const [left, right] = twoStrangers(random);
    const person = new Account(i, Guide.Over);
    expect(new Set([left, right, person].map(player => player!.avatar)).size).toBe(3);
    for (const stranger of [left!, right!]) {
      // A first meeting compares the stranger with itself; later ones compare with the stored
      // copy.
      expect(stranger).toEqual(met.get(stranger.nickname) ?? stranger);
      // Stored as a copy, since the next line changes the object.
      met.set(stranger.nickname, { ...stranger });
      stranger.cash = 0; // this must not change the computer players at later tables
    }
  }
  expect(met.size).toBeGreaterThan(50);
});

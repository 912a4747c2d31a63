/*
 * Drives `Round` directly through the bidding phase, without a table or timers.
 */
import { expect, test } from 'vitest';
import { deal } from '../tests/serverCards';
import { Round } from './round';

test('if everybody passes, the first player to pass becomes the landlord with a bid of one point', () => {
  const round = new Round({ hands: deal('3', '4', '5'), bottom: [] }, 2);
  // Seats follow `(seat + 1) % 3`, so the order from seat 2 is 2, 0, 1.
  for (const seat of [2, 0, 1]) expect(round.bid(seat, 0)).toBe(true);
  expect(round.allPassed).toBe(true);
  round.confirm();
  expect(round).toMatchObject({ landlord: 2, highest: 1, turn: 2 });
});

test('players can only bid in turn, and higher than the previous bid', () => {
  const round = new Round({ hands: deal('3', '4', '5'), bottom: [] }, 0);
  round.bid(0, 1);
  // Seat 2 is out of turn, 1 does not beat 1, and 2 is the highest bid.
  expect([round.bid(2, 2), round.bid(1, 1), round.bid(1, 2)]).toEqual([false, false, true]);
  round.confirm();
  expect(round).toMatchObject({ landlord: 1, highest: 2 });
});

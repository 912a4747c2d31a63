/*
 * Plays short rounds from fixed hands and compares the resulting payout with a table of gains.
 * Hands and plays are written as texts separated by `|`, and the round itself decides whose turn
 * each entry belongs to.
 */
import { expect, test } from 'vitest';
import { deal, pick } from '../tests/serverCards';
import { Guide } from './account';
import { help } from './pages';
import { payout } from './payout';
import { Round } from './round';

/**
 * With a bid of 2, the rocket and the spring make 2 × 2 × 2 = 8, which the balance of 3 yuan then
 * cuts to 3.
 */
const rocket = 'sb3|55|67';

// Columns: title, bids, hands, plays, balance of seat 1 in yuan, expected gains. Seat 0 bids first, and the
// landlord leads. An empty play is a pass.
test.each([
  ['a bid of one point sets the stake to one yuan', [1, 0, 0], '39K|4T|67', '3|4|6|9|T', 100, [-2, 1, 1]],
  ['a bid of two points sets the stake to two yuan', [1, 2], '35|49|78', '4|7||9', 100, [-2, 4, -2]],
  ['a bomb doubles the stake', [2], '34444|55|67', '3|5||4444', 100, [8, -4, -4]],
  [
    'a bomb, the rocket and a spring each double the stake',
    [1, 0, 0],
    'sb33334|5|6',
    'sb|||3333|||4',
    100,
    [16, -8, -8],
  ],
  ['a reverse spring doubles the stake', [2], '39K|4|67', '3|4', 100, [-8, 4, 4]],
  ['the stake never exceeds sixteen yuan', [2], 'sb33334444|5|6', 'sb|||3333|||4444', 100, [32, -16, -16]],
  ['a farmer never loses more than their balance', [2], rocket, 'sb|||3', 3, [6, -3, -3]],
  ['a landlord never loses more than their balance', [0, 2], '35|49|7', '4|7', 3, [1, -2, 1]],
])('%s', (_, bids, hands, plays, balance, gains) => {
  const round = new Round({ hands: deal(...hands.split('|')), bottom: [] }, 0);
  for (const score of bids) expect(round.bid(round.turn, score)).toBe(true);
  round.confirm();
  for (const cards of plays.split('|'))
    expect(round.play(round.turn, pick(round.hands[round.turn]!, cards))).toBe(true);
  // Accounts hold hundredths of a yuan, hence the factor. `Guide.Over` keeps lost rounds away from
  // the consolation payout.
  expect(payout(round, 1, { cash: balance * 100, guide: Guide.Over })).toEqual(gains);
});

test('the help page states the highest possible payout', () => {
  expect(help('')).toContain('农民一局最多输赢16元，地主32元');
});

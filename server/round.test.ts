import { expect, test } from 'vitest';
import { cardsOf, pick } from '../tests/serverPlayer';
import { Round } from './round';

const rocket = 'x X 3|5 5|6 7';

// Seat 0 bids first; the landlord plays first; no cards are a pass. The purse is that of seat 1.
test.each([
  ['one point', [1, 0, 0], '3 9 K|4 10|6 7', ['3', '4', '6', '9', '10'], 100, [-2, 1, 1]],
  ['two points end the bidding', [0, 2], '3 5|4 9|7 8', ['4', '7', '', '9'], 100, [-2, 4, -2]],
  ['a bomb doubles', [2], '3 4 4 4 4|5 5|6 7', ['3', '5', '', '4 4 4 4'], 100, [8, -4, -4]],
  ['so do the rocket and a spring', [2], rocket, ['x X', '', '', '3'], 100, [16, -8, -8]],
  ['and a reverse spring', [2], '3 9 K|4|6 7', ['3', '4'], 100, [-8, 4, 4]],
  [
    'sixteen yuan are the most',
    [2],
    'x X 3 3 3 3 4 4 4 4|5|6',
    ['x X', '', '', '3 3 3 3', '', '', '4 4 4 4'],
    100,
    [32, -16, -16],
  ],
  ['nobody loses more than he has', [2], rocket, ['x X', '', '', '3'], 3, [6, -3, -3]],
])('settles: %s', (_, bids, deal, plays, purse, gains) => {
  const round = new Round({ hands: cardsOf(...deal.split('|')), bottom: [] }, 0);
  for (const score of bids) expect(round.bid(round.turn, score)).toBe(true);
  round.confirm();
  for (const cards of plays) expect(round.play(round.turn, pick(round.hands[round.turn]!, cards))).toBe(true);
  expect(round.settle(1, purse)).toEqual(gains);
});

test('when nobody bids, the first one has to play for one point', () => {
  const round = new Round({ hands: cardsOf('3', '4', '5'), bottom: [] }, 2);
  for (const seat of [2, 0, 1]) round.bid(seat, 0);
  expect(round.allPassed).toBe(true);
  round.confirm();
  expect(round).toMatchObject({ landlord: 2, highest: 1, turn: 2 });
});

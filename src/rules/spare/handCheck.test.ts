/*
 * Feeds checkTakeCard cards from a single seven-card hand, with and without a previous play.
 */
import { expect, test } from 'vitest';
import { cards } from '../../../tests/ruleCards';
import { checkTakeCard } from './handCheck';

test('a play must consist of cards from the hand and beat the previous play', () => {
  const hand = cards('3456789');
  expect(checkTakeCard(hand, hand.slice(0, 5))).toBe(true);
  expect(checkTakeCard(hand, hand.slice(1, 6), cards('34567'))).toBe(true);
  expect(checkTakeCard(hand, hand.slice(0, 5), cards('34567'))).toBe(false);
  // The hand contains a three, but not this one: an equal value alone is not enough.
  const [, otherThree] = cards('33');
  expect(checkTakeCard(hand, [otherThree!])).toBe(false);
});

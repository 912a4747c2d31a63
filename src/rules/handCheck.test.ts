/*
 * Checks plays against the hand they come from, with and without a previous play.
 */
import { expect, test } from 'vitest';
import { cards } from '../../tests/ruleCards';
import { DDZRule } from '.';

test('a play must consist of cards from the hand and beat the previous play', () => {
  const hand = cards('3456789');
  expect(DDZRule.checkTakeCard(hand, hand.slice(0, 5))).toBe(true);
  expect(DDZRule.checkTakeCard(hand, hand.slice(1, 6), cards('34567'))).toBe(true);
  expect(DDZRule.checkTakeCard(hand, hand.slice(0, 5), cards('34567'))).toBe(false);
  // A three of another suit does not count as the one held.
  const [, otherThree] = cards('33');
  expect(DDZRule.checkTakeCard(hand, [otherThree!])).toBe(false);
});

/*
 * Checks dealing both statistically and at whole tables: shuffling must not favour any card, and
 * separate tables must differ in their cards and vary in seat and first bidder.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { deck } from './cards';
import { shuffled } from './deal';
import { randomFrom } from './random';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('each hand is equally likely to contain any card', () => {
  const random = randomFrom(1);
  const hands = Array.from({ length: 5000 }, () => new Set(shuffled(random).hands[0]));
  const shares = deck.map(card => hands.filter(hand => hand.has(card)).length / hands.length);
  // A hand holds 17 of the 54 cards, so a fair share is 17 / 54, about 0.315. The bounds leave
  // room for chance in 5000 deals.
  expect(Math.min(...shares)).toBeGreaterThan(0.28);
  expect(Math.max(...shares)).toBeLessThan(0.35);
});

test('the cards, the seat and the first bidder are different at each table', () => {
  const deals = Array.from({ length: 60 }, () => {
    const { player } = logIn();
    player.enter();
    vi.advanceTimersByTime(1000);
    const { cards, nextSeat } = player.last(proto.NotDealCard);
    return [`${cards}`, player.seat, nextSeat];
  });
  expect([0, 1, 2].map(i => new Set(deals.map(deal => deal[i])).size)).toEqual([60, 3, 3]);
});

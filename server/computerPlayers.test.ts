import { expect, test } from 'vitest';
import { cardsOf, ranksOf } from '../tests/serverPlayer';
import { deck, judge } from './cards';
import { bid, choose, follow, lead } from './computerPlayers';
import { shuffled } from './deal';
import { randomFrom } from './random';
import { after, Round } from './round';

test('ten thousand rounds: each ends, with legal plays only, and its money sums to zero', () => {
  const random = randomFrom(7);
  let [rounds, landlords] = [0, 0];
  while (rounds < 10_000) {
    const round = new Round(shuffled(random), random(3));
    while (round.turn >= 0) round.bid(round.turn, bid(round.hands[round.turn]!, round.highest));
    if (round.allPassed) continue;
    round.confirm();

    const seen = new Set<number>();
    let passes = 0;
    while (round.turn >= 0) {
      const { turn, last, landlord } = round;
      const hand = round.hands[turn]!;
      const cards = choose(round, turn);
      const partners = last && last.seat !== landlord && turn !== landlord;
      const foolish =
        (partners && last.seat === after(turn) && cards.length > 0 && cards.length < hand.length) ||
        (last?.made.type === 1 &&
          last.made.maxKeyValue === 0 &&
          cards.length > 1 &&
          hand.length > 8 &&
          round.hands[last.seat]!.length > 5);
      if (foolish || !round.play(turn, cards) || cards.some(card => seen.has(card)))
        throw new Error(`round ${rounds}: ${ranksOf(cards)} of ${ranksOf(hand)}`);
      for (const card of cards) seen.add(card);
      passes = cards.length ? 0 : passes + 1;
      if (passes > 2) throw new Error(`round ${rounds}: nobody plays`);
    }
    const left = round.hands.flat();
    if (seen.size + left.length !== deck.length || left.some(card => seen.has(card)))
      throw new Error('cards are missing');
    if (round.settle(0, 1000).reduce((sum, gain) => sum + gain) !== 0) throw new Error('money is missing');
    rounds++;
    landlords += Number(round.winner === round.landlord);
  }
  expect(landlords / rounds).toBeGreaterThan(0.3);
  expect(landlords / rounds).toBeLessThan(0.6);
}, 60_000);

const lone = { partner: false, cards: 15 };
const low = { partner: false, cards: 1 };
const friend = { partner: true, cards: 15 };

test.each([
  ['the lowest lone card answers a single', '4 5 6 7 8 10 Q', '3', lone, lone, '10'],
  ['a pair is broken rather than a run', '4 5 6 7 8 9 9 2 2', '3', lone, lone, '9'],
  ['a 2 is kept for high cards', '3 3 4 4 2', 'J', lone, lone, ''],
  ['and answers a queen', '3 3 4 4 2', 'Q', lone, lone, '2'],
  ['a 2 is kept while a lower card is free, too', '4 5 6 7 8 9 9 2', '3', { ...lone, cards: 8 }, lone, '9'],
  ['no bomb on a small card', '3 3 5 5 5 5 6 6 7 7', '2', lone, lone, ''],
  ['but on a player who is nearly out', '3 3 5 5 5 5 6 6 7 7', '2', { ...lone, cards: 5 }, lone, '5 5 5 5'],
  ['the rocket stays whole', '3 3 4 4 5 5 x X', '2', lone, lone, ''],
  ['until a player is nearly out', '3 3 4 4 5 5 x X', '2', lone, { ...lone, cards: 5 }, 'x'],
  ['the partner keeps a trick that the landlord has passed', '6 7 9 9', '4', friend, friend, ''],
  ['the partner keeps a high card', '6 K 9 9', 'J', friend, lone, ''],
  ['a small card of the partner is covered before the landlord plays', '6 10 9 9', '7', friend, lone, '10'],
  ['the highest card stops a player with one card', '6 10 9 9 A', '7', friend, low, 'A'],
  ['the last cards go out on the partner too', '9 9', '8 8', friend, friend, '9 9'],
])('%s', (_, own, played, by, next, expected) => {
  const [hand, last] = cardsOf(own, played);
  const made = judge(last);
  expect(made && ranksOf(follow(hand, made, by, next, by === next))).toBe(expected);
});

test.each([
  ['all at once when they are one play', '3 3 3 5', lone, lone, '3 3 3 5'],
  ['the lowest part first, triples with a kicker', '4 4 4 9 Q Q K 2', lone, lone, '4 4 4 9'],
  ['runs whole', '3 4 5 6 7 8 J J A', lone, lone, '3 4 5 6 7 8'],
  ['a bomb before the last part', '3 9 9 9 9', lone, lone, '9 9 9 9'],
  ['no single to a player with one card', '3 6 6 K', low, lone, '6 6'],
  ['or at least a high one', '3 6 K', lone, low, 'K'],
  ['the lowest card to a partner with one', '3 6 6 K', { partner: true, cards: 1 }, lone, '3'],
])('leads %s', (_, own, next, previous, expected) => {
  const [hand] = cardsOf(own);
  const unseen = deck.filter(card => !hand.includes(card));
  expect(ranksOf(lead(hand, next, previous, unseen))).toBe(expected);
});

const four = { ...lone, cards: 4 };

test.each([
  ['the one part that can be beaten last', '3 K K A', '4 5 6 6 Q Q K A', 'K K'],
  ['also when nobody has the cards for it in one hand', '3 5 6 7 8 9', '10 J Q K A 2 2 2', '5 6 7 8 9'],
  ['but the lowest first when two can be beaten', '3 Q Q K', '4 5 6 6 K K A A', '3'],
  ['and against a bomb', '3 K K A', '5 5 5 5 4 7 Q Q', '3'],
])('plays a won round home: %s', (_, own, others, expected) => {
  const [hand, unseen] = cardsOf(own, others);
  expect(ranksOf(lead(hand, four, four, unseen))).toBe(expected);
});

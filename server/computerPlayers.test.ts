import { expect, test } from 'vitest';
import { CardValues, TakeCardType } from '../src/rules';
import { deal, faces } from '../tests/serverCards';
import { Guide } from './account';
import { deck, judge } from './cards';
import { bid, choose, follow, lead } from './computerPlayers';
import { shuffled } from './deal';
import { payout } from './payout';
import { randomFrom } from './random';
import { nextSeat, Round } from './round';

test('ten thousand rounds end after sensible plays, with payouts that add up to zero', () => {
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
        (partners && last.seat === nextSeat(turn) && cards.length > 0 && cards.length < hand.length) ||
        (last?.play.type === TakeCardType.One &&
          last.play.maxKeyValue === CardValues.VALUE_3 &&
          cards.length > 1 &&
          hand.length > 8 &&
          round.hands[last.seat]!.length > 5);
      if (foolish || !round.play(turn, cards) || cards.some(card => seen.has(card)))
        throw new Error(`round ${rounds}: ${faces(cards)} of ${faces(hand)}`);
      for (const card of cards) seen.add(card);
      passes = cards.length ? 0 : passes + 1;
      if (passes > 2) throw new Error(`round ${rounds}: everybody passes`);
    }
    const left = round.hands.flat();
    if (seen.size + left.length !== deck.length || left.some(card => seen.has(card)))
      throw new Error('some cards are missing');
    const gains = payout(round, 0, { cash: 100_000, guide: Guide.Over });
    if (gains.reduce((sum, gain) => sum + gain) !== 0) throw new Error(`the payout is ${gains}`);
    rounds++;
    landlords += Number(round.winner === round.landlord);
  }
  expect(landlords / rounds).toBeGreaterThan(0.3);
  expect(landlords / rounds).toBeLessThan(0.6);
}, 60_000);

const opponent = { partner: false, landlord: false, cards: 15 };
const almostDone = { ...opponent, cards: 5 };
const lastCard = { ...opponent, cards: 1 };
const partner = { ...opponent, partner: true };

// The hand, the play to beat, who played it, who is next, and the cards to be played.
test.each([
  ['a single is beaten with the lowest lone card', '45678TQ', '3', opponent, opponent, 'T'],
  ['a pair is broken up rather than a run', '456789922', '3', opponent, opponent, '9'],
  ['a 2 is kept for high cards', '33442', 'J', opponent, opponent, ''],
  ['a 2 is played on a queen', '33442', 'Q', opponent, opponent, '2'],
  ['a 2 is kept if a lower card will do', '45678992', '3', { ...opponent, cards: 8 }, opponent, '9'],
  ['a bomb is not spent on a single', '3355556677', '2', opponent, opponent, ''],
  ['a bomb stops a player who has almost finished', '3355556677', '2', almostDone, opponent, '5555'],
  ['the landlord keeps a bomb for longer', '3355556677', '2', { ...opponent, cards: 12 }, opponent, ''],
  ['a farmer bombs early', '3355556677', '2', { ...opponent, landlord: true, cards: 12 }, opponent, '5555'],
  ['the rocket is kept whole', '334455sb', '2', opponent, opponent, ''],
  ['the rocket is split once a player has almost finished', '334455sb', '2', opponent, almostDone, 's'],
  ['the partner keeps a trick on which the landlord has passed', '6799', '4', partner, partner, ''],
  ["the partner's high card is not beaten", '6K99', 'J', partner, opponent, ''],
  ["the partner's low card is beaten before the landlord plays", '6T99', '7', partner, opponent, 'T'],
  ['the highest card stops a player with one card', '6T99A', '7', partner, lastCard, 'A'],
  ['the last cards are played even on the partner', '99', '88', partner, partner, '99'],
])('%s', (_, own, played, by, next, expected) => {
  const [hand, last] = deal(own, played);
  const play = judge(last);
  expect(play && faces(follow(hand, play, by, next, by === next))).toBe(expected);
});

// The hand, the next player, the previous one, and the cards to be played.
test.each([
  ['everything at once if it forms one play', '3335', opponent, opponent, '3335'],
  ['the lowest part, with a wing for triples', '4449QQK2', opponent, opponent, '4449'],
  ['a whole run', '345678JJA', opponent, opponent, '345678'],
  ['a bomb before the last part', '39999', opponent, opponent, '9999'],
  ['no single to a player with one card', '366K', lastCard, opponent, '66'],
  ['a high single to that player if there is nothing else', '36K', opponent, lastCard, 'K'],
  ['the lowest card to a partner with one card', '366K', { ...partner, cards: 1 }, opponent, '3'],
])('leads %s', (_, own, next, previous, expected) => {
  const [hand] = deal(own);
  const unseen = deck.filter(card => !hand.includes(card));
  expect(faces(lead(hand, next, previous, unseen))).toBe(expected);
});

// The hand, the cards of the two opponents, who hold four cards each, and the cards to be played.
test.each([
  ['the only part that can be beaten last', '3KKA', '4566QQKA', 'KK'],
  ['a run that no single opponent can beat', '356789', 'TJQKA222', '56789'],
  ['the lowest part first if two can be beaten', '3QQK', '4566KKAA', '3'],
  ['the lowest part first against a bomb', '3KKA', '555547QQ', '3'],
])('towards the end, leads %s', (_, own, others, expected) => {
  const [hand, unseen] = deal(own, others);
  const next = { ...opponent, cards: 4 };
  expect(faces(lead(hand, next, next, unseen))).toBe(expected);
});

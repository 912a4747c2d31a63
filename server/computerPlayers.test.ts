/*
 * Tests the computer players in two ways. First, they play whole rounds against each other, and
 * each move is checked against the rules and a few standards of good sense, followed by the cards
 * and money at the end. Then tables of small hands pin down single decisions: how to respond to a
 * play, what to lead, and what to lead when the opponents' few cards are known. The tables write
 * cards as characters, which are converted to numbers for the functions under test and back for
 * the comparison.
 */
import { expect, test } from 'vitest';
import { CardValues, TakeCardType, type TakeCardTypeInfo } from '../src/rules';
import { deal, faces } from '../tests/serverCards';
import { Guide } from './account';
import { deck, judge } from './cards';
import { bid, choose, follow, hintsFor, lead } from './computerPlayers';
import { shuffled } from './deal';
import { payout } from './payout';
import { randomFrom } from './random';
import { nextSeat, Round } from './round';

const without = (hand: number[], cards: number[]) => hand.filter(card => !cards.includes(card));

/** Whether the player can beat `last` with cards that leave only one more play. */
const isNearlyOut = (hand: number[], last: TakeCardTypeInfo) =>
  hintsFor(hand, last).some(cards => judge(without(hand, cards)));

test('computer players make only valid and sensible plays in ten thousand rounds', () => {
  // The fixed seed repeats the same rounds on each run, so the round number in an error message is
  // enough to find a failure again.
  const random = randomFrom(7);
  let [rounds, landlords] = [0, 0];
  while (rounds < 10_000) {
    const round = new Round(shuffled(random), random(3));
    // A negative turn ends the bidding, and later the play. Rounds in which nobody bids are dealt
    // again without being counted.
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
      const rest = without(hand, cards);
      // Three kinds of move are foolish. The first is beating the partner's play after the
      // opponent has passed, unless this finishes the hand or leaves a single play. The second is
      // passing on an opponent's play although beating it would leave only one more play. The
      // third is spending several cards, so a bomb or the rocket, on a lone 3 while both hands are
      // still large.
      const foolish =
        (partners && last.seat === nextSeat(turn) && cards.length > 0 && rest.length > 0 && !judge(rest)) ||
        (last && !partners && !cards.length && isNearlyOut(hand, last.play)) ||
        (last?.play.type === TakeCardType.One &&
          last.play.maxKeyValue === CardValues.VALUE_3 &&
          cards.length > 1 &&
          hand.length > 8 &&
          round.hands[last.seat]!.length > 5);
      // `round.play` also carries out the move, so the checks on `rest` and the hints have to be
      // made before it.
      if (foolish || !round.play(turn, cards) || cards.some(card => seen.has(card)))
        throw new Error(`round ${rounds}: invalid or foolish play ${faces(cards)} from ${faces(hand)}`);
      for (const card of cards) seen.add(card);
      passes = cards.length ? 0 : passes + 1;
      if (passes > 2) throw new Error(`round ${rounds}: all three players have passed`);
    }
    // Played cards and those left in the hands must together make up the deck, with none in both.
    const left = round.hands.flat();
    if (seen.size + left.length !== deck.length || left.some(card => seen.has(card)))
      throw new Error('some cards are missing or duplicated');
    const gains = payout(round, 0, { cash: 100_000, guide: Guide.Over });
    if (gains.reduce((sum, gain) => sum + gain) !== 0) throw new Error(`the payout is ${gains}`);
    rounds++;
    landlords += Number(round.winner === round.landlord);
  }
  expect(landlords / rounds).toBeGreaterThan(0.3);
  expect(landlords / rounds).toBeLessThan(0.6);
});

/**
 * With 15 cards, this opponent is above the limits of 5, 6, 10 and 12 cards at which `follow`
 * becomes bolder. Rows that test such a limit use `opponentWith`.
 */
const opponent = { partner: false, landlord: false, cards: 15 };
const opponentWith = (cards: number) => ({ ...opponent, cards });
const landlord = { ...opponentWith(12), landlord: true };
const partner = { ...opponent, partner: true };
const partnerWithOne = { ...partner, cards: 1 };

// Columns: title, hand, play to beat, player who made this play, next player, expected cards.
test.each([
  ['a single is beaten with the lowest card outside a run', '45678TQ', '3', opponent, opponent, 'T'],
  ['a pair is broken up rather than a run', '456789922', '3', opponent, opponent, '9'],
  ['a low pair is played rather than two of three aces', '99TJQKAAA', '33', opponent, opponent, '99'],
  ['a run is broken up rather than playing three 2s', '39TJQQQK222', '4443', opponent, opponent, 'QQQ3'],
  ['the kicker is not taken from a run', '34567888T', '4443', opponent, opponent, '888T'],
  ['a 2 is not played on a jack', '33442', 'J', opponent, opponent, ''],
  ['a 2 is played on a queen', '33442', 'Q', opponent, opponent, '2'],
  ['a 2 is played on a jack if one play remains', '345672', 'J', opponent, opponent, '2'],
  ['a 2 is played on a jack by a player with 3 cards', '372', 'J', opponent, opponent, '2'],
  ['a 2 is not played if a lower card is sufficient', '45678992', '3', opponentWith(8), opponent, '9'],
  ['a bomb is not played on a single', '3355556677', '2', opponent, opponent, ''],
  ['a bomb is played if the opponent has 5 cards', '3355556677', '2', opponentWith(5), opponent, '5555'],
  ['the landlord does not bomb a farmer with 12 cards', '3355556677', '2', opponentWith(12), opponent, ''],
  ['a farmer bombs a landlord with 12 cards', '3355556677', '2', landlord, opponent, '5555'],
  ['the rocket is not split to beat a 2', '334466sb', '2', opponent, opponent, ''],
  ['the rocket is split if an opponent has 5 cards', '334466sb', '2', opponent, opponentWith(5), 's'],
  ['a bomb is played if one play remains', '5555TJQKA', '99', opponent, opponent, '5555'],
  ['the rocket is played if one play remains', '789TJQKsb', '2', opponent, opponentWith(1), 'bs'],
  ["a farmer passes if the landlord has passed on the partner's play", '6799', '4', partner, partner, ''],
  ["a farmer does not beat the partner's high card", '6K99', 'J', partner, opponent, ''],
  ["a farmer beats the partner's low card before the landlord's turn", '6T99', '7', partner, opponent, 'T'],
  ['the highest card is played if the next opponent has 1 card', '6T99A', '7', partner, opponentWith(1), 'A'],
  ["a farmer beats the partner's high card if one play remains", '66A', 'K', partner, partner, 'A'],
  ['a farmer leaves the lead to a partner with 1 card', '66A', 'K', partnerWithOne, partnerWithOne, ''],
  ["a farmer beats the partner's play to finish the round", '99', '88', partner, partner, '99'],
])('%s', (_, own, played, by, next, expected) => {
  // The last argument of `follow` says that one player has already passed. This is so if the next
  // player is also the one who made the play, which a row expresses by naming the same object
  // twice; two calls of `opponentWith` would never be equal. For example, 33442 against a jack
  // gives an empty string: the 2 is held back until a queen is played.
  const [hand, last] = deal(own, played);
  const play = judge(last);
  expect(play && faces(follow(hand, play, by, next, by === next))).toBe(expected);
});

// Columns: title, hand, next player, previous player, expected cards.
test.each([
  ['the whole hand if it is a valid play', '3335', opponent, opponent, '3335'],
  ['the lowest triple together with a single card', '4449QQK2', opponent, opponent, '4449'],
  ['a whole run', '345678JJA', opponent, opponent, '345678'],
  ['a bomb if all other cards form one play', '39999', opponent, opponent, '9999'],
  ['a pair if the next opponent has 1 card', '366K', opponentWith(1), opponent, '66'],
  ['the highest card if an opponent has 1 card and there is no pair', '36K', opponent, opponentWith(1), 'K'],
  ['the lowest card if the partner is next and has 1 card', '66K3', partnerWithOne, opponent, '3'],
])('leads %s', (_, own, next, previous, expected) => {
  const [hand] = deal(own);
  // All other 50 or so cards count as unseen, far more than the opponents hold, so few leads seem
  // unbeatable and the ordinary choice is tested.
  const unseen = deck.filter(card => !hand.includes(card));
  expect(faces(lead(hand, next, previous, unseen))).toBe(expected);
});

// Columns: title, hand, cards of both opponents (four cards each), expected cards.
test.each([
  ['an unbeatable pair if the opponents can beat only one of the other cards', '3KKA', '4566QQKA', 'KK'],
  ['a run that is longer than the hand of each opponent', '356789', 'TJQKA222', '56789'],
  ['the lowest card if the opponents can also beat the other cards', '3QQK', '4566KKAA', '3'],
  ['the lowest card if an opponent may have a bomb', '3KKA', '555547QQ', '3'],
])('towards the end of a round, a computer player leads %s', (_, own, others, expected) => {
  const [hand, unseen] = deal(own, others);
  // Both opponents hold four cards, which together are the eight unseen ones. With 3KKA against
  // 4566QQKA, nothing beats the kings or the ace, so only the 3 is at risk. It is saved for last,
  // and the kings go first as the lower of the two sure plays.
  const next = opponentWith(4);
  expect(faces(lead(hand, next, next, unseen))).toBe(expected);
});

import { DDZRule, TakeCardType, type TakeCardTypeInfo } from '../src/rules';
import { compose, encodeCards, judge, strength } from './cards';
import type { Random } from './random';
import { nextSeat, type Round } from './round';

/** In milliseconds. A landlord takes longer at first, to look at the bottom cards. */
export const thinkingTime = ({ hands, turn }: Round, random: Random) =>
  hands[turn]!.length === 20 ? 2500 : 800 + random(1201);

const [JACK, QUEEN, TWO, SMALL_JOKER, BIG_JOKER] = [8, 9, 12, 13, 14];

/** A player's knowledge about another one. */
interface Other {
  partner: boolean;
  landlord: boolean;
  /** How many cards they hold. */
  cards: number;
}

/** Chooses the cards that a computer player plays in its turn; none for a pass. */
export function choose(round: Round, seat: number): number[] {
  const { hands, landlord, last } = round;
  const hand = hands[seat]!;
  const other = (at: number): Other => ({
    partner: seat !== landlord && at !== landlord,
    landlord: at === landlord,
    cards: hands[at]!.length,
  });
  const [next, previous] = [other(nextSeat(seat)), other(nextSeat(nextSeat(seat)))];
  if (last) {
    const passed = last.seat === nextSeat(seat);
    return follow(hand, last.play, passed ? next : previous, next, passed);
  }
  const unseen = hands.filter((_, at) => at !== seat).flat();
  return lead(hand, next, previous, unseen);
}

/** Two points for a strong hand, one for a fair one. */
export function bid(hand: readonly number[], highest: number): number {
  const worth: Record<number, number> = { [TWO]: 2, [SMALL_JOKER]: 3, [BIG_JOKER]: 4 };
  const points = hand.reduce((sum, card) => sum + (worth[strength(card)] ?? 0), 4 * compose(hand).fourAmount);
  const score = points >= 8 ? 2 : points >= 5 ? 1 : 0;
  return score > highest ? score : 0;
}

/** Number of cards in the plays that players with a small hand can finish with. */
const SHORT: Partial<Record<TakeCardType, number>> = { [TakeCardType.One]: 1, [TakeCardType.Two]: 2 };

/** Responds to the play of `by`, on which the third player may have `passed`. `next` acts after this one. */
export function follow(
  hand: readonly number[],
  last: TakeCardTypeInfo,
  by: Other,
  next: Other,
  passed: boolean,
): number[] {
  const hints = (DDZRule.getPromptTakeCard(compose(hand), last) ?? []).map(encodeCards);
  const isValid = (cards: number[]) => judge(cards, last) !== undefined;
  const final = hints.find(cards => cards.length === hand.length && isValid(cards));
  if (final) return final;

  const size = SHORT[last.type];
  const short = size !== undefined;
  /** The next player can finish with this kind of play unless a high one stops them. */
  const danger = short && !next.partner && next.cards === size;
  const leaveToPartner = by.partner && (passed || !short || last.maxKeyValue >= (danger ? TWO : JACK));
  if (leaveToPartner || !hints.length) return [];

  const { parts, bombs } = split(hand);
  const isBomb = (cards: number[]) =>
    bombs.some(bomb => bomb.length === cards.length && cards.every(card => bomb.includes(card)));
  /** How many cards a play leaves over from the parts that it breaks up. */
  const leftovers = (cards: number[]) =>
    [...parts, ...bombs]
      .filter(part => cards.some(card => part.includes(card)))
      .reduce((sum, part) => sum + part.length, -cards.length);

  /** Bombs are kept whole until an opponent has almost finished. */
  const late = [by, next].some(other => !other.partner && other.cards <= 5);
  const kept = late ? [] : bombs.flat();
  const wasteful = (cards: number[]) =>
    hand.length - cards.length > 2 && cards.some(card => kept.includes(card));

  const generous = danger || (!by.partner && (last.maxKeyValue >= QUEEN || by.cards <= 10));
  const plays = hints.filter(
    cards => !isBomb(cards) && !wasteful(cards) && (generous || !short || level(cards) < TWO),
  );
  if (danger) plays.sort(weakest).reverse();
  else plays.sort((a, b) => leftovers(a) - leftovers(b) || weakest(a, b));
  const play = plays.find(isValid);
  if (by.partner) return play && (danger || leftovers(play) === 0) ? play : [];
  if (play) return play;

  // Farmers use a bomb early, because either of them can win. The landlord needs it to regain the lead.
  const threat = by.landlord ? 12 : 6;
  const bomb = hints.find(isBomb);
  return bomb && (by.cards <= threat || hand.length - bomb.length <= 4) ? bomb : [];
}

/** Opens a trick. `unseen` are the cards that the other two hold together. */
export function lead(
  hand: readonly number[],
  next: Other,
  previous: Other,
  unseen: readonly number[],
): number[] {
  if (judge(hand)) return [...hand];
  const { parts, bombs } = split(hand);
  const plays = addWings(parts).sort(weakest);

  const others = compose(unseen);
  const most = Math.max(next.cards, previous.cards);
  const isSure = (cards: number[]) =>
    !DDZRule.getPromptTakeCard(others, judge(cards))?.some(({ length }) => length <= most);
  const sure = [...plays, ...bombs].filter(isSure);
  // At most one part can be beaten. Played last, it wins the round.
  if (sure.length && sure.length >= plays.length + bombs.length - 1) return sure[0]!;

  const [bomb] = bombs;
  if (bomb && plays.length < 2) return bomb;
  if (next.partner && next.cards === 1) return [lowest(hand)];
  const threat = Math.min(...[next, previous].filter(other => !other.partner).map(other => other.cards));
  return plays.find(cards => threat > 2 || cards.length !== threat) ?? plays.at(-1)!;
}

/** The strength of a part or a play is that of its first card. */
const level = (cards: readonly number[]) => strength(cards[0]!);

/** Sorts from low to high, longer plays first among equals. */
const weakest = (a: number[], b: number[]) => level(a) - level(b) || b.length - a.length;

const lowest = (cards: readonly number[]) => cards.reduce((a, b) => (strength(b) < strength(a) ? b : a));

/** Minimum length of a run of singles, pairs or triples. */
const SHORTEST = { 1: 5, 2: 3, 3: 1 };
type Size = keyof typeof SHORTEST;
const ORDERS: Size[][] = [
  [3, 1, 2],
  [1, 3, 2],
  [3, 2, 1],
];

/** Splits a hand into as few plays as possible. Bombs are kept whole. */
function split(hand: readonly number[]) {
  const groups: number[][] = Array.from({ length: 15 }, () => []);
  // Hints use the first suits of a rank. Runs take the last ones, so that the two rarely conflict.
  for (const card of [...hand].sort((a, b) => a - b)) groups[strength(card)]!.push(card);
  const bombs = groups.filter(group => group.length === 4);
  const jokers = groups.slice(SMALL_JOKER).flat();
  if (jokers.length === 2) bombs.push(jokers);
  const bombed = bombs.flat();
  const others = groups.map(group => group.filter(card => !bombed.includes(card)));
  const splits = ORDERS.map(order => takeRuns(order, others));
  return { parts: splits.reduce((a, b) => (b.length < a.length ? b : a)), bombs };
}

/** Takes out runs of singles (1), pairs (2) and triples (3) in this order, and groups the rest by rank. */
function takeRuns(order: Size[], ranks: readonly number[][]): number[][] {
  const groups = ranks.map(group => [...group]);
  const runs: number[][] = [];
  for (const size of order) {
    for (let from = 0; from < TWO; from++) {
      let to = from;
      while (to < TWO && groups[to]!.length >= size) to++;
      if (to - from >= SHORTEST[size])
        runs.push(groups.slice(from, to).flatMap(group => group.splice(-size)));
      from = to;
    }
  }
  return [...runs, ...groups.filter(group => group.length)];
}

/** Attaches the lowest single cards to triples, or else the lowest pairs. */
function addWings(parts: number[][]): number[][] {
  let plays = parts;
  for (const triples of parts.filter(([a, , c]) => a && c && strength(a) === strength(c))) {
    const count = triples.length / 3;
    const wings = [1, 2]
      .map(size => plays.filter(part => part.length === size && level(part) < TWO).sort(weakest))
      .find(lone => lone.length >= count)
      ?.slice(0, count);
    if (wings)
      plays = [
        ...plays.filter(part => part !== triples && !wings.includes(part)),
        [triples, ...wings].flat(),
      ];
  }
  return plays;
}

import { DDZRule, TakeCardType, type TakeCardTypeInfo } from '../src/rules';
import { compose, encodeCards, judge, strength } from './cards';
import type { Random } from './random';
import { nextSeat, type Round } from './round';

/** Pause before a computer player acts, in milliseconds. It is longer before the first lead of a round. */
export const thinkingTime = ({ hands, turn }: Round, random: Random) =>
  hands[turn]!.length === 20 ? 2500 : 800 + random(1201);

const [JACK, QUEEN, TWO, SMALL_JOKER, BIG_JOKER] = [8, 9, 12, 13, 14];

/** The facts about another player that influence the choice of cards. */
interface Other {
  partner: boolean;
  landlord: boolean;
  /** Number of cards in the player's hand. */
  cards: number;
}

/** Chooses the cards for a computer player's turn. Returns an empty list for a pass. */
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

/**
 * Bids two points with a strong hand and one point with a fair hand. Passes if this bid would not be higher
 * than `highest`.
 */
export function bid(hand: readonly number[], highest: number): number {
  const worth: Record<number, number> = { [TWO]: 2, [SMALL_JOKER]: 3, [BIG_JOKER]: 4 };
  const points = hand.reduce((sum, card) => sum + (worth[strength(card)] ?? 0), 4 * compose(hand).fourAmount);
  const score = points >= 8 ? 2 : points >= 5 ? 1 : 0;
  return score > highest ? score : 0;
}

/** Returns the plays that beat `last`, in the order in which the client shows them as hints. */
export const hintsFor = (hand: readonly number[], last: TakeCardTypeInfo): number[][] =>
  (DDZRule.getPromptTakeCard(compose(hand), last) ?? []).map(encodeCards).filter(cards => judge(cards, last));

/** Number of cards in each of the two short plays, the single and the pair. */
const SHORT: Partial<Record<TakeCardType, number>> = { [TakeCardType.One]: 1, [TakeCardType.Two]: 2 };

/** The cost of spending a 2 or a joker. Needing one more play to get rid of all cards costs 1. */
const HIGH_CARD = 0.7;

/**
 * Chooses the response to a play. `by` is the player who made this play, and `next` is the player who acts
 * after the response. `passed` is true if one player has already passed on the play.
 */
export function follow(
  hand: readonly number[],
  last: TakeCardTypeInfo,
  by: Other,
  next: Other,
  passed: boolean,
): number[] {
  const hints = hintsFor(hand, last);
  const final = hints.find(cards => cards.length === hand.length);
  if (final) return final;
  if (!hints.length) return [];

  const size = SHORT[last.type];
  const short = size !== undefined;
  /** Whether the next player is an opponent who could finish by beating a low single or pair. */
  const danger = short && !next.partner && next.cards === size;
  const { combinations, bombs } = split(hand);
  const isBomb = (cards: number[]) =>
    bombs.some(bomb => bomb.length === cards.length && cards.every(card => bomb.includes(card)));

  // A player who needs only one more play after this one tries to take the lead, even from the partner. This is
  // unnecessary if the partner is about to win by leading their last card.
  const penultimate = hints.find(
    cards => (isBomb(cards) || !danger) && judge(hand.filter(card => !cards.includes(card))),
  );
  if (penultimate && !(by.partner && passed && by.cards === 1)) return penultimate;

  const leaveToPartner = by.partner && (passed || !short || last.maxKeyValue >= (danger ? TWO : JACK));
  if (leaveToPartner) return [];

  /** Whether an opponent has almost finished. Until then, bombs are kept whole. */
  const late = [by, next].some(other => !other.partner && other.cards <= 5);
  const kept = late ? [] : bombs.flat();
  const wasteful = (cards: number[]) =>
    hand.length - cards.length > 2 && cards.some(card => kept.includes(card));

  const generous =
    danger || (!by.partner && (last.maxKeyValue >= QUEEN || by.cards <= 10 || hand.length <= 3));
  // Hints contain the lowest kickers, even if these belong to a run. The planned leads have better kickers.
  const planned = addKickers(combinations).filter(cards => judge(cards, last));
  const before = playsLeft(hand);
  const plays = [...hints, ...planned]
    .filter(cards => !isBomb(cards) && !wasteful(cards) && (generous || !short || level(cards) < TWO))
    .map(cards => {
      const additional = 1 + playsLeft(hand.filter(card => !cards.includes(card))) - before;
      const high = cards.filter(card => strength(card) >= TWO).length;
      return { cards, cost: additional + HIGH_CARD * high };
    });
  if (danger) plays.sort((a, b) => weakest(b.cards, a.cards));
  else plays.sort((a, b) => a.cost - b.cost || weakest(a.cards, b.cards));
  const [play] = plays;
  if (by.partner) return play && (danger || play.cost <= 0) ? play.cards : [];
  if (play) return play.cards;

  // Farmers bomb the landlord earlier than the landlord bombs a farmer.
  const threat = by.landlord ? 12 : 6;
  const bomb = hints.find(isBomb);
  return bomb && (by.cards <= threat || hand.length - bomb.length <= 4) ? bomb : [];
}

/** Chooses a lead. `unseen` contains the cards of the other two players. */
export function lead(
  hand: readonly number[],
  next: Other,
  previous: Other,
  unseen: readonly number[],
): number[] {
  if (judge(hand)) return [...hand];
  const { combinations, bombs } = split(hand);
  const plays = addKickers(combinations).sort(weakest);

  const others = compose(unseen);
  const most = Math.max(next.cards, previous.cards);
  const isUnbeatable = (cards: number[]) =>
    !DDZRule.getPromptTakeCard(others, judge(cards))?.some(({ length }) => length <= most);
  const unbeatable = [...plays, ...bombs].filter(isUnbeatable);
  // If at most one of the plays can be beaten, the player wins the round by saving that one for last.
  if (unbeatable.length && unbeatable.length >= plays.length + bombs.length - 1) return unbeatable[0]!;

  const [bomb] = bombs;
  if (bomb && plays.length < 2) return bomb;
  if (next.partner && next.cards === 1) return [lowest(hand)];
  const threat = Math.min(...[next, previous].filter(other => !other.partner).map(other => other.cards));
  return plays.find(cards => threat > 2 || cards.length !== threat) ?? plays.at(-1)!;
}

/** Returns the strength of the first card, which stands for the whole combination. */
const level = (cards: readonly number[]) => strength(cards[0]!);

/** Sorts plays from low to high. If two plays are equally strong, the longer one comes first. */
const weakest = (a: number[], b: number[]) => level(a) - level(b) || b.length - a.length;

const lowest = (cards: readonly number[]) => cards.reduce((a, b) => (strength(b) < strength(a) ? b : a));

/**
 * The number of consecutive ranks from which `takeRuns` forms a combination of singles, pairs or triples. One
 * triple is sufficient, so that a run of singles does not break it up if triples come first.
 */
const FEWEST_RANKS = { 1: 5, 2: 3, 3: 1 };
type Size = keyof typeof FEWEST_RANKS;
const ORDERS: Size[][] = [
  [3, 1, 2],
  [1, 3, 2],
  [3, 2, 1],
];

/** Splits a hand into as few combinations as possible. Bombs are not broken up. */
function split(hand: readonly number[]) {
  const groups: number[][] = Array.from({ length: 15 }, () => []);
  for (const card of [...hand].sort((a, b) => a - b)) groups[strength(card)]!.push(card);
  const bombs = groups.filter(group => group.length === 4);
  const jokers = groups.slice(SMALL_JOKER).flat();
  if (jokers.length === 2) bombs.push(jokers);
  const bombed = bombs.flat();
  const others = groups.map(group => group.filter(card => !bombed.includes(card)));
  const splits = ORDERS.map(order => takeRuns(order, others));
  return { combinations: splits.reduce((a, b) => (b.length < a.length ? b : a)), bombs };
}

/** Forms runs of singles, pairs and triples, in the given `order` (1 = singles, 2 = pairs, 3 = triples). */
function takeRuns(order: Size[], ranks: readonly number[][]): number[][] {
  const groups = ranks.map(group => [...group]);
  const runs: number[][] = [];
  for (const size of order) {
    for (let from = 0; from < TWO; from++) {
      let to = from;
      while (to < TWO && groups[to]!.length >= size) to++;
      if (to - from >= FEWEST_RANKS[size])
        runs.push(groups.slice(from, to).flatMap(group => group.splice(-size)));
      from = to;
    }
  }
  return [...runs, ...groups.filter(group => group.length)];
}

/** Number of plays in which a player can get rid of these cards. */
function playsLeft(hand: readonly number[]): number {
  const { combinations, bombs } = split(hand);
  return addKickers(combinations).length + bombs.length;
}

/** Adds the lowest single cards to triples. If there are not enough single cards, adds the lowest pairs. */
function addKickers(combinations: number[][]): number[][] {
  let plays = combinations;
  for (const triples of combinations.filter(([a, , c]) => a && c && strength(a) === strength(c))) {
    const count = triples.length / 3;
    const kickers = [1, 2]
      .map(size => plays.filter(play => play.length === size && level(play) < TWO).sort(weakest))
      .find(lone => lone.length >= count)
      ?.slice(0, count);
    if (kickers)
      plays = [
        ...plays.filter(play => play !== triples && !kickers.includes(play)),
        [triples, ...kickers].flat(),
      ];
  }
  return plays;
}

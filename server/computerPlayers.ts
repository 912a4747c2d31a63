import { DDZRule, TakeCardType, type TakeCardTypeInfo } from '../src/rules';
import { compose, judge, numbers, strength } from './cards';
import type { Random } from './random';
import { after, type Round } from './round';

/** In milliseconds. The landlord first looks at his new cards. */
export const thinkingTime = ({ hands, turn }: Round, random: Random) =>
  hands[turn]!.length === 20 ? 2500 : 800 + random(1201);

const [JACK, QUEEN, TWO, SMALL_JOKER, BIG_JOKER] = [8, 9, 12, 13, 14];

/** What a player knows of another one. */
interface Other {
  partner: boolean;
  cards: number;
}

/** What a computer player does in its turn; no cards are a pass. */
export function choose(round: Round, seat: number): number[] {
  const { hands, landlord, last } = round;
  const hand = hands[seat]!;
  const other = (at: number): Other => ({
    partner: seat !== landlord && at !== landlord,
    cards: hands[at]!.length,
  });
  const [next, previous] = [other(after(seat)), other(after(after(seat)))];
  if (last) {
    const passed = last.seat === after(seat);
    return follow(hand, last.made, passed ? next : previous, next, passed);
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

/** The plays that end a small hand, and how many cards they have. */
const SHORT: Partial<Record<TakeCardType, number>> = { [TakeCardType.One]: 1, [TakeCardType.Two]: 2 };

/** Answers the play of `by`, on which another player may have `passed`; `next` is the player after this one. */
export function follow(
  hand: readonly number[],
  last: TakeCardTypeInfo,
  by: Other,
  next: Other,
  passed: boolean,
): number[] {
  const hints = (DDZRule.getPromptTakeCard(compose(hand), last) ?? []).map(numbers);
  const good = (cards: number[]) => judge(cards, last) !== undefined;
  const final = hints.find(cards => cards.length === hand.length && good(cards));
  if (final) return final;

  const size = SHORT[last.type];
  const short = size !== undefined;
  /** The next player goes out with this kind of play unless it is a high one. */
  const danger = short && !next.partner && next.cards === size;
  const spared = by.partner && (passed || !short || last.maxKeyValue >= (danger ? TWO : JACK));
  if (spared || !hints.length) return [];

  const { parts, bombs } = split(hand);
  const isBomb = (cards: number[]) =>
    bombs.some(bomb => bomb.length === cards.length && cards.every(card => bomb.includes(card)));
  /** How many cards a play leaves behind of the parts that it is taken from. */
  const torn = (cards: number[]) =>
    [...parts, ...bombs]
      .filter(part => cards.some(card => part.includes(card)))
      .reduce((sum, part) => sum + part.length, -cards.length);

  /** Bombs stay whole until somebody is nearly out. */
  const late = [by, next].some(other => !other.partner && other.cards <= 5);
  const kept = late ? [] : bombs.flat();
  const wasteful = (cards: number[]) =>
    hand.length - cards.length > 2 && cards.some(card => kept.includes(card));

  const generous = danger || (!by.partner && (last.maxKeyValue >= QUEEN || by.cards <= 10));
  const plays = hints.filter(
    cards => !isBomb(cards) && !wasteful(cards) && (generous || !short || level(cards) < TWO),
  );
  if (danger) plays.sort(weakest).reverse();
  else plays.sort((a, b) => torn(a) - torn(b) || weakest(a, b));
  const play = plays.find(good);
  if (by.partner) return play && (danger || torn(play) === 0) ? play : [];
  if (play) return play;

  const bomb = hints.find(isBomb);
  return bomb && (by.cards <= 5 || hand.length - bomb.length <= 4) ? bomb : [];
}

/** Opens a trick. `unseen` is what the others hold between them. */
export function lead(
  hand: readonly number[],
  next: Other,
  previous: Other,
  unseen: readonly number[],
): number[] {
  if (judge(hand)) return [...hand];
  const { parts, bombs } = split(hand);
  const plays = carry(parts).sort(weakest);

  const others = compose(unseen);
  const most = Math.max(next.cards, previous.cards);
  const isSure = (cards: number[]) =>
    !DDZRule.getPromptTakeCard(others, judge(cards))?.some(({ length }) => length <= most);
  const sure = [...plays, ...bombs].filter(isSure);
  // The round is won: the one part that can be beaten goes out last.
  if (sure.length && sure.length >= plays.length + bombs.length - 1) return sure[0]!;

  const [bomb] = bombs;
  if (bomb && plays.length < 2) return bomb;
  if (next.partner && next.cards === 1) return [lowest(hand)];
  const threat = Math.min(...[next, previous].filter(other => !other.partner).map(other => other.cards));
  return plays.find(cards => threat > 2 || cards.length !== threat) ?? plays.at(-1)!;
}

/** The strength of a part, or of a play, by its first card. */
const level = (cards: readonly number[]) => strength(cards[0]!);

/** The lowest first, the longer one of equals. */
const weakest = (a: number[], b: number[]) => level(a) - level(b) || b.length - a.length;

const lowest = (cards: readonly number[]) => cards.reduce((a, b) => (strength(b) < strength(a) ? b : a));

/** How long a run of singles, pairs or triples has to be. */
const SHORTEST = { 1: 5, 2: 3, 3: 1 };
type Size = keyof typeof SHORTEST;
const ORDERS: Size[][] = [
  [3, 1, 2],
  [1, 3, 2],
  [3, 2, 1],
];

/** Takes a hand apart into as few plays as it can; bombs stay whole. */
function split(hand: readonly number[]) {
  const groups: number[][] = Array.from({ length: 15 }, () => []);
  // Hints take the first suits of a rank and runs the last, so that they get out of each other's way.
  for (const card of [...hand].sort((a, b) => a - b)) groups[strength(card)]!.push(card);
  const bombs = groups.filter(group => group.length === 4);
  const jokers = groups.slice(SMALL_JOKER).flat();
  if (jokers.length === 2) bombs.push(jokers);
  const bombed = bombs.flat();
  const others = groups.map(group => group.filter(card => !bombed.includes(card)));
  const ways = ORDERS.map(order => takeRuns(order, others));
  return { parts: ways.reduce((a, b) => (b.length < a.length ? b : a)), bombs };
}

/** Runs of singles, pairs or triples, taken in that order of sizes; what is left stays together by rank. */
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

/** Lets triples carry the lowest single cards along, else the lowest pairs. */
function carry(parts: number[][]): number[][] {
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

// Unused: suggests plays that contain the selected cards.

import type { BaseCard } from '../cards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getTakeCardsType, TakeCardType, type TakeCardTypeInfo } from '../plays';
import { RandomUtils } from './random';

type Cards = readonly BaseCard[];

interface Selection {
  /** Cards selected by taps. A suggestion contains all of these cards. */
  required: Cards;
  /** Cards selected by dragging. A suggestion may leave out some of these cards. */
  optional: Cards;
  selected: CardsCompositionInfo;
  hand: CardsCompositionInfo;
}

/** Runs of single cards, of pairs and of triples. */
const RUNS = {
  1: { list: 'oneContinuousList', shortest: 5, minOverlap: 0.5 },
  2: { list: 'twoContinuousList', shortest: 3, minOverlap: 0.6 },
  3: { list: 'threeContinuousList', shortest: 2, minOverlap: 0.7 },
} as const;
type Thickness = keyof typeof RUNS;

/** A suggested run must contain at least this fraction of the selected cards. */
const MIN_SELECTED_IN_RUN = 0.6;

let lastPrompts: TakeCardTypeInfo[] = [];
let capacity = 1;

/** Suggests a play that contains the selected cards. The same play is never suggested twice in a row. */
export function getIntelligentPrompt(
  singleSelectedCard: Cards,
  multiSelectedCard: Cards,
  lastTakeCardInfo: TakeCardTypeInfo | undefined,
  totalCards: CardsCompositionInfo,
  lastPopCards: Cards,
  lastDownCards: Cards,
) {
  const selected = new CardsCompositionInfo([...multiSelectedCard, ...singleSelectedCard]);
  if (!selected.cardAmount) {
    clearLastIntelligentPrompt();
    return undefined;
  }
  const selection = { required: singleSelectedCard, optional: multiSelectedCard, selected, hand: totalCards };
  const prompt = intelligentPrompt(selection, lastTakeCardInfo).find(
    cards =>
      (lastPopCards.length !== 1 || cards.includes(lastPopCards[0]!)) &&
      (lastDownCards.length !== 1 || !cards.includes(lastDownCards[0]!)),
  );
  const info = prompt && getTakeCardsType(new CardsCompositionInfo(prompt));
  if (!info) return undefined;
  const repeated = lastPrompts.some(
    last =>
      last.type === info.type &&
      last.continuousLen === info.continuousLen &&
      last.maxKeyValue === info.maxKeyValue,
  );
  addLastIntelligentPrompt(info);
  return repeated ? undefined : prompt;
}

export function clearLastIntelligentPrompt() {
  lastPrompts = [];
}

/** Sets how many suggestions are remembered. A remembered suggestion is not repeated. */
export function initLastIntelligentPromptCapacity(value: number) {
  capacity = value;
  lastPrompts = lastPrompts.slice(0, capacity);
}

function addLastIntelligentPrompt(info: TakeCardTypeInfo) {
  lastPrompts = [info, ...lastPrompts].slice(0, capacity);
}

function intelligentPrompt(selection: Selection, last?: TakeCardTypeInfo): BaseCard[][] {
  const own = getTakeCardsType(selection.selected);
  if (!last || last.type === TakeCardType.Invalid) return own ? [] : leadingPrompts(selection);
  if (last.type === TakeCardType.TwoKing || (own && needsNoPrompt(own, last))) return [];
  if (selection.selected.kindAmount === 1) return oneValuePrompts(selection, last);
  switch (last.type) {
    case TakeCardType.ThreeAndOne:
    case TakeCardType.ThreeAndTwo:
      return threeWithKickerPrompts(selection, last);
    case TakeCardType.OneList:
      return buildFixedLenCardList(selection, last, 1);
    case TakeCardType.TwoList:
      return buildFixedLenCardList(selection, last, 2);
    case TakeCardType.ThreeList:
      return buildFixedLenCardList(selection, last, 3);
    default:
      return [];
  }
}

/**
 * True if there is nothing to suggest: the player's bomb cannot beat the last bomb, or the selected play
 * already beats `last`.
 */
function needsNoPrompt(own: TakeCardTypeInfo, last: TakeCardTypeInfo) {
  if (last.type === TakeCardType.Bomb) return own.maxKeyValue <= last.maxKeyValue;
  return own.type === TakeCardType.Bomb || (own.type === last.type && own.maxKeyValue > last.maxKeyValue);
}

function leadingPrompts(selection: Selection): BaseCard[][] {
  const { selected } = selection;
  const runs = ([1, 2, 3] as const).flatMap(thickness =>
    selected[RUNS[thickness].list].map(run => ({ run, thickness })),
  );
  const [first] = runs;
  if (!first)
    return ([2, 1, 3] as const).flatMap(thickness => buildVariableLenCardList(selection, thickness));
  const { run, thickness } = first;
  const enough = run.continuousLen * thickness >= selected.cardAmount * RUNS[thickness].minOverlap;
  if (runs.length > 1 || thickness === 3 || !enough) return [];
  if (!holdsRequired(selection, run.minKeyValue, run.maxKeyValue, thickness)) return [];
  return [getContinuousCards(selection, run.minKeyValue, run.maxKeyValue, thickness)];
}

/** Suggests more cards of the selected value: a bomb if possible, otherwise a triple or a pair. */
function oneValuePrompts(selection: Selection, last: TakeCardTypeInfo): BaseCard[][] {
  const { selected, required, hand } = selection;
  const value = selected.maxValue;
  const held = hand.getAmountByValue(value);
  const higher = value > last.maxKeyValue;
  if (!required.length) return [];
  if (held === 4) {
    return last.type !== TakeCardType.Bomb || higher ? [hand.getCardByValue(value, 4)] : [];
  }
  const triple = [TakeCardType.Three, TakeCardType.ThreeAndOne, TakeCardType.ThreeAndTwo].includes(last.type);
  if (triple && higher && held === 3) return [getCardByValue(selection, Array(3).fill(value))];
  const pair = last.type === TakeCardType.ThreeAndTwo || (last.type === TakeCardType.Two && higher);
  return pair && held >= 2 ? [getCardByValue(selection, [value, value])] : [];
}

/** For a selection of two values: suggests a triple of one value, with the other as the kicker. */
function threeWithKickerPrompts(selection: Selection, last: TakeCardTypeInfo): BaseCard[][] {
  const { selected, required, hand } = selection;
  if (selected.kindAmount !== 2 || !required.length) return [];
  const values = selected.cardAmountList.map(group => group.cardValue);
  const triples = values.filter(value => value > last.maxKeyValue && hand.getAmountByValue(value) === 3);
  if (triples.length !== 1) return [];
  const [triple] = triples;
  const kicker = values.find(value => value !== triple)!;
  const size = last.type === TakeCardType.ThreeAndOne ? 1 : 2;
  const held = hand.getAmountByValue(kicker);
  if (held < size || held === 4 || (size === 1 && selected.getAmountByValue(kicker) !== 1)) return [];
  return [getCardByValue(selection, [triple, triple, triple, ...Array(size).fill(kicker)])];
}

/** Suggests a run that is as long as the previous play. */
function buildFixedLenCardList(
  selection: Selection,
  last: TakeCardTypeInfo,
  thickness: Thickness,
): BaseCard[][] {
  const { selected, hand } = selection;
  const { minKeyValue, continuousLen: length } = last;
  const candidates: Point[] = [];
  for (const run of hand[RUNS[thickness].list]) {
    for (let low = Math.max(minKeyValue + 1, run.minKeyValue); low + length - 1 <= run.maxKeyValue; low++) {
      const high = low + length - 1;
      const fitting = selected.getCardByRange(low, high, thickness).length;
      const enough =
        fitting >= selected.cardAmount * MIN_SELECTED_IN_RUN && fitting >= length * thickness * 0.5;
      if (enough && holdsRequired(selection, low, high, thickness)) candidates.push(new Point(low, fitting));
    }
  }
  const [best] = candidates.sort(sortListInfo);
  return best ? [getContinuousCards(selection, best.x, best.x + length - 1, thickness)] : [];
}

/** Sorts runs by their number of selected cards (`y`), highest first, then by their lowest value (`x`). */
const sortListInfo = (a: Point, b: Point) => b.y - a.y || a.x - b.x;

/**
 * Suggests a run that contains the selected cards. The run is extended at both ends as long as this does not
 * break up a pair, a triple or a bomb.
 */
function buildVariableLenCardList(selection: Selection, thickness: Thickness): BaseCard[][] {
  const { selected, hand } = selection;
  const { list, shortest, minOverlap } = RUNS[thickness];
  for (const { minKeyValue, maxKeyValue } of hand[list]) {
    const fitting = selected.getCardByRange(minKeyValue, maxKeyValue, thickness).length;
    if (fitting < selected.cardAmount * MIN_SELECTED_IN_RUN) continue;
    const inside = selected.getCardAmount(minKeyValue, maxKeyValue);
    let low = inside[0]!.cardValue;
    let high = inside.at(-1)!.cardValue;
    if (high - low + 1 < shortest) {
      if (low === minKeyValue) high = low + shortest - 1;
      else if (high === maxKeyValue) low = high - shortest + 1;
    }
    if (fitting < (high - low + 1) * thickness * minOverlap) continue;
    while (low > minKeyValue && hand.getAmountByValue(low - 1) === thickness) low--;
    while (high < maxKeyValue && hand.getAmountByValue(high + 1) === thickness) high++;
    if (high - low + 1 >= shortest && holdsRequired(selection, low, high, thickness)) {
      return [getContinuousCards(selection, low, high, thickness)];
    }
  }
  return [];
}

function holdsRequired({ required }: Selection, low: number, high: number, thickness: Thickness) {
  return new CardsCompositionInfo(required).getCardByRange(low, high, thickness).length === required.length;
}

function getContinuousCards(selection: Selection, low: number, high: number, thickness: Thickness) {
  const values: number[] = [];
  for (let value = low; value <= high; value++) values.push(...Array(thickness).fill(value));
  return getCardByValue(selection, values);
}

/** Returns one card for each entry of `values`, starting with the last entry. Prefers selected cards. */
function getCardByValue({ required, optional, hand }: Selection, values: number[]) {
  const cards = [...required, ...optional, ...hand.sourceCards];
  const taken: BaseCard[] = [];
  for (const value of values.reverse()) {
    const card = cards.find(card => card.id === value && !taken.includes(card));
    if (card) taken.push(card);
  }
  return taken;
}

/** Counts the cards of `target` that are also in `source`. */
export function findSameCount(source: Cards, target: Cards) {
  return target.filter(card => source.includes(card)).length;
}

/**
 * Replaces cards in `targetCards` with cards of the same value from `priorityCards`. Ignores priority cards
 * that `totalCards` does not contain.
 */
export function replacePriorityCards(targetCards?: BaseCard[], totalCards?: Cards, priorityCards?: Cards) {
  if (!targetCards || !totalCards || !priorityCards) return targetCards;
  const rest = [...totalCards];
  for (const card of priorityCards) {
    const held = rest.findIndex(other => other.index === card.index);
    const place = targetCards.findIndex(other => other.id === card.id);
    if (targetCards.includes(card) || held < 0 || place < 0) continue;
    targetCards[place] = card;
    rest.splice(held, 1);
  }
  return targetCards;
}

/** Shuffles the list in place. */
export function randomCards(myArr: BaseCard[]) {
  for (let i = 0; i < myArr.length; i++) {
    const other = RandomUtils.get(0, myArr.length - 1);
    [myArr[i], myArr[other]] = [myArr[other]!, myArr[i]!];
  }
  return myArr;
}

export class Point {
  constructor(
    public x: number,
    public y: number,
  ) {}
}

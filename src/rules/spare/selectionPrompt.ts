// Spare: completes what the player is selecting to a whole play. The table only has these prompts forgotten.

import type { BaseCard } from '../cards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getTakeCardsType, TakeCardType, type TakeCardTypeInfo } from '../plays';
import { RandomUtils } from './lists';

type Cards = readonly BaseCard[];

interface Choice {
  /** Selected one by one: a prompt holds all of them. */
  required: Cards;
  /** Selected together by a drag: a prompt holds most of them. */
  optional: Cards;
  selected: CardsCompositionInfo;
  hand: CardsCompositionInfo;
}

/** Runs of single cards, pairs and triples, and the share of one that must be selected before it is proposed. */
const RUNS = {
  1: { list: 'oneContinuousList', shortest: 5, share: 0.5 },
  2: { list: 'twoContinuousList', shortest: 3, share: 0.6 },
  3: { list: 'threeContinuousList', shortest: 2, share: 0.7 },
} as const;
type Thickness = keyof typeof RUNS;

/** The share of the selected cards that must fit into a run grown from them. */
const FITTING = 0.6;

let lastPrompts: TakeCardTypeInfo[] = [];
let capacity = 1;

/** Completes what the player is selecting to a whole play, but does not propose the same one twice in a row. */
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
  const choice = { required: singleSelectedCard, optional: multiSelectedCard, selected, hand: totalCards };
  const prompt = intelligentPrompt(choice, lastTakeCardInfo).find(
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

/** How many of the last prompts are withheld when they come up again. */
export function initLastIntelligentPromptCapacity(value: number) {
  capacity = value;
  lastPrompts = lastPrompts.slice(0, capacity);
}

function addLastIntelligentPrompt(info: TakeCardTypeInfo) {
  lastPrompts = [info, ...lastPrompts].slice(0, capacity);
}

function intelligentPrompt(choice: Choice, last?: TakeCardTypeInfo): BaseCard[][] {
  const own = getTakeCardsType(choice.selected);
  if (!last || last.type === TakeCardType.Invalid) return own ? [] : leadingPrompts(choice);
  if (last.type === TakeCardType.TwoKing || (own && isEnough(own, last))) return [];
  if (choice.selected.kindAmount === 1) return oneValuePrompts(choice, last);
  switch (last.type) {
    case TakeCardType.ThreeAndOne:
    case TakeCardType.ThreeAndTwo:
      return threeWithKickerPrompts(choice, last);
    case TakeCardType.OneList:
      return buildFixedLenCardList(choice, last, 1);
    case TakeCardType.TwoList:
      return buildFixedLenCardList(choice, last, 2);
    case TakeCardType.ThreeList:
      return buildFixedLenCardList(choice, last, 3);
    default:
      return [];
  }
}

/** A selected play that needs no completion; against a bomb also one that is too weak. */
function isEnough(own: TakeCardTypeInfo, last: TakeCardTypeInfo) {
  if (last.type === TakeCardType.Bomb) return own.maxKeyValue <= last.maxKeyValue;
  return own.type === TakeCardType.Bomb || (own.type === last.type && own.maxKeyValue > last.maxKeyValue);
}

function leadingPrompts(choice: Choice): BaseCard[][] {
  const { selected } = choice;
  const runs = ([1, 2, 3] as const).flatMap(thickness =>
    selected[RUNS[thickness].list].map(run => ({ run, thickness })),
  );
  const [first] = runs;
  if (!first) return ([2, 1, 3] as const).flatMap(thickness => buildVariableLenCardList(choice, thickness));
  const { run, thickness } = first;
  const enough = run.continuousLen * thickness >= selected.cardAmount * RUNS[thickness].share;
  if (runs.length > 1 || thickness === 3 || !enough) return [];
  if (!holdsRequired(choice, run.minKeyValue, run.maxKeyValue, thickness)) return [];
  return [getContinuousCards(choice, run.minKeyValue, run.maxKeyValue, thickness)];
}

/** All four cards of the selected value or, when there are fewer, as many as the last play calls for. */
function oneValuePrompts(choice: Choice, last: TakeCardTypeInfo): BaseCard[][] {
  const { selected, required, hand } = choice;
  const value = selected.maxValue;
  const held = hand.getAmountByValue(value);
  const higher = value > last.maxKeyValue;
  if (!required.length) return [];
  if (held === 4) {
    return last.type !== TakeCardType.Bomb || higher ? [hand.getCardByValue(value, 4)] : [];
  }
  const triple = [TakeCardType.Three, TakeCardType.ThreeAndOne, TakeCardType.ThreeAndTwo].includes(last.type);
  if (triple && higher && held === 3) return [getCardByValue(choice, Array(3).fill(value))];
  const pair = last.type === TakeCardType.ThreeAndTwo || (last.type === TakeCardType.Two && higher);
  return pair && held >= 2 ? [getCardByValue(choice, [value, value])] : [];
}

/** One of two selected values makes the triple, the other one its kicker. */
function threeWithKickerPrompts(choice: Choice, last: TakeCardTypeInfo): BaseCard[][] {
  const { selected, required, hand } = choice;
  if (selected.kindAmount !== 2 || !required.length) return [];
  const values = selected.cardAmountList.map(group => group.cardValue);
  const triples = values.filter(value => value > last.maxKeyValue && hand.getAmountByValue(value) === 3);
  if (triples.length !== 1) return [];
  const [triple] = triples;
  const kicker = values.find(value => value !== triple)!;
  const size = last.type === TakeCardType.ThreeAndOne ? 1 : 2;
  const held = hand.getAmountByValue(kicker);
  if (held < size || held === 4 || (size === 1 && selected.getAmountByValue(kicker) !== 1)) return [];
  return [getCardByValue(choice, [triple, triple, triple, ...Array(size).fill(kicker)])];
}

/** The run as long as the last play that holds most of the selected cards. */
function buildFixedLenCardList(choice: Choice, last: TakeCardTypeInfo, thickness: Thickness): BaseCard[][] {
  const { selected, hand } = choice;
  const { minKeyValue, continuousLen: length } = last;
  const candidates: Point[] = [];
  for (const run of hand[RUNS[thickness].list]) {
    for (let low = Math.max(minKeyValue + 1, run.minKeyValue); low + length - 1 <= run.maxKeyValue; low++) {
      const high = low + length - 1;
      const fitting = selected.getCardByRange(low, high, thickness).length;
      const enough = fitting >= selected.cardAmount * FITTING && fitting >= length * thickness * 0.5;
      if (enough && holdsRequired(choice, low, high, thickness)) candidates.push(new Point(low, fitting));
    }
  }
  const [best] = candidates.sort(sortListInfo);
  return best ? [getContinuousCards(choice, best.x, best.x + length - 1, thickness)] : [];
}

/** More of the selected cards first, then the lower run. */
const sortListInfo = (a: Point, b: Point) => b.y - a.y || a.x - b.x;

/** A run around the selected cards, as long as the hand can make it without breaking up a larger group. */
function buildVariableLenCardList(choice: Choice, thickness: Thickness): BaseCard[][] {
  const { selected, hand } = choice;
  const { list, shortest, share } = RUNS[thickness];
  for (const { minKeyValue, maxKeyValue } of hand[list]) {
    const fitting = selected.getCardByRange(minKeyValue, maxKeyValue, thickness).length;
    if (fitting < selected.cardAmount * FITTING) continue;
    const inside = selected.getCardAmount(minKeyValue, maxKeyValue);
    let low = inside[0]!.cardValue;
    let high = inside.at(-1)!.cardValue;
    if (high - low + 1 < shortest) {
      if (low === minKeyValue) high = low + shortest - 1;
      else if (high === maxKeyValue) low = high - shortest + 1;
    }
    if (fitting < (high - low + 1) * thickness * share) continue;
    while (low > minKeyValue && hand.getAmountByValue(low - 1) === thickness) low--;
    while (high < maxKeyValue && hand.getAmountByValue(high + 1) === thickness) high++;
    if (high - low + 1 >= shortest && holdsRequired(choice, low, high, thickness)) {
      return [getContinuousCards(choice, low, high, thickness)];
    }
  }
  return [];
}

function holdsRequired({ required }: Choice, low: number, high: number, thickness: Thickness) {
  return new CardsCompositionInfo(required).getCardByRange(low, high, thickness).length === required.length;
}

function getContinuousCards(choice: Choice, low: number, high: number, thickness: Thickness) {
  const values: number[] = [];
  for (let value = low; value <= high; value++) values.push(...Array(thickness).fill(value));
  return getCardByValue(choice, values);
}

/** A card for each value, from the last one on, selected cards before others. */
function getCardByValue({ required, optional, hand }: Choice, values: number[]) {
  const cards = [...required, ...optional, ...hand.sourceCards];
  const taken: BaseCard[] = [];
  for (const value of values.reverse()) {
    const card = cards.find(card => card.id === value && !taken.includes(card));
    if (card) taken.push(card);
  }
  return taken;
}

/** How many cards of `target` are in `source`. */
export function findSameCount(source: Cards, target: Cards) {
  return target.filter(card => source.includes(card)).length;
}

/** Puts preferred cards of the hand in the place of others of their value. */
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

/** Shuffles the list itself. */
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

import { type BaseCard, CardValues } from './cards';
import { LAST_OF_RUN, SHORTEST_RUN, TakeCardType, TakeCardTypeInfo } from './plays';

// Sets of card values are stored as bit masks: bit 0 stands for the 3, and bit 14 for the big joker.

const RUN_VALUES = (2 << LAST_OF_RUN) - 1;

const lowest = (values: number) => 31 - Math.clz32(values & -values);

function size(values: number) {
  let count = 0;
  for (; values; values &= values - 1) count++;
  return count;
}

/** A set of cards, grouped by value. */
export class CardsCompositionInfo {
  /** All given cards in their original order, including face-down cards. */
  sourceCards!: readonly BaseCard[];
  cardAmount!: number;
  private groups!: CardAmountInfo[];
  /** `valuesHeld[n]` is a bit mask of the values with at least n cards. */
  private valuesHeld!: number[];

  constructor(cards: readonly BaseCard[] = []) {
    this.initCards(cards);
  }

  initCards(cards: readonly BaseCard[]) {
    this.reset();
    this.sourceCards = [...cards];
    for (const card of cards) {
      if (card.id === CardValues.VALUE_UNKNOW) continue;
      const value = 1 << card.id;
      if (!(this.atLeast(1) & value)) this.groups[card.id] = new CardAmountInfo(card.id);
      const group = this.groups[card.id]!;
      group.add(card);
      this.valuesHeld[group.count] = this.atLeast(group.count) | value;
      this.cardAmount++;
    }
  }

  reset() {
    this.sourceCards = [];
    this.cardAmount = 0;
    this.groups = [];
    this.valuesHeld = [0, 0, 0, 0, 0, 0];
  }

  get maxValue() {
    return 31 - Math.clz32(this.atLeast(1));
  }

  get kindAmount() {
    return size(this.atLeast(1));
  }

  get oneAmount() {
    return size(this.exactly(1));
  }

  get twoAmount() {
    return size(this.exactly(2));
  }

  get threeAmount() {
    return size(this.exactly(3));
  }

  get fourAmount() {
    return size(this.exactly(4));
  }

  get isExist2() {
    return this.getAmountByValue(CardValues.VALUE_2) > 0;
  }

  get isExistSmallKing() {
    return this.getAmountByValue(CardValues.VALUE_JOKER_SMALL) > 0;
  }

  get isExistBigKing() {
    return this.getAmountByValue(CardValues.VALUE_JOKER_BIG) > 0;
  }

  /** One group per value, in ascending order. */
  get cardAmountList() {
    return this.groupsOf(this.atLeast(1));
  }

  get oneContinuousList() {
    return this.runs(TakeCardType.OneList, 1);
  }

  get twoContinuousList() {
    return this.runs(TakeCardType.TwoList, 2);
  }

  get threeContinuousList() {
    return this.runs(TakeCardType.ThreeList, 3);
  }

  /** Returns the groups of exactly `count` cards. If `isLockAmount` is false, larger groups are included. */
  getValueByAmount(count: number, isLockAmount = true) {
    return this.groupsOf(isLockAmount ? this.exactly(count) : this.atLeast(count));
  }

  getCardAmountInfo(cardValue: number): CardAmountInfo | undefined {
    return this.groups[cardValue];
  }

  getAmountByValue(cardValue: number) {
    return this.groups[cardValue]?.count ?? 0;
  }

  /** Returns up to `count` cards of this value, starting with the highest suit. */
  getCardByValue(cardValue: number, count: number) {
    return this.groups[cardValue]?.cards.slice(0, Math.max(count, 0)) ?? [];
  }

  getCardByRange(minValue: number, maxValue: number, count: number) {
    return this.getCardAmount(minValue, maxValue).flatMap(group =>
      this.getCardByValue(group.cardValue, count),
    );
  }

  getCardAmount(minCardValue: number, maxCardValue: number = CardValues.VALUE_JOKER_BIG) {
    if (minCardValue < 0 || maxCardValue > CardValues.VALUE_JOKER_BIG) return [];
    return this.cardAmountList.filter(g => g.cardValue >= minCardValue && g.cardValue <= maxCardValue);
  }

  private atLeast(count: number) {
    return this.valuesHeld[count] ?? 0;
  }

  private exactly(count: number) {
    return this.atLeast(count) & ~this.atLeast(count + 1);
  }

  private groupsOf(values: number) {
    const list: CardAmountInfo[] = [];
    for (; values; values &= values - 1) list.push(this.groups[lowest(values)]!);
    return list;
  }

  /** Finds the longest possible runs in which each value has at least `thickness` cards. */
  private runs(type: TakeCardType, thickness: 1 | 2 | 3) {
    const list: TakeCardTypeInfo[] = [];
    for (let values = this.atLeast(thickness) & RUN_VALUES; values; ) {
      const low = lowest(values);
      const end = lowest(~values & -(1 << low));
      if (end - low >= SHORTEST_RUN[thickness]) list.push(new TakeCardTypeInfo(type, end - 1, end - low));
      values &= -(1 << end);
    }
    return list;
  }
}

/** The cards of one value, sorted by suit in descending order. */
export class CardAmountInfo {
  readonly cards: BaseCard[] = [];

  constructor(readonly cardValue: number) {}

  get count() {
    return this.cards.length;
  }

  add(card: BaseCard) {
    const { cards } = this;
    let position = cards.length;
    for (; position > 0 && cards[position - 1]!.type < card.type; position--)
      cards[position] = cards[position - 1]!;
    cards[position] = card;
  }
}

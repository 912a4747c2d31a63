import { BaseCard, CardTypes, CardValues } from './cards';
import { ArrayUtils, RandomUtils } from './lists';

const DECK = 54;
const JOKERS = 52;
const SUIT = 13;

/** Deck places not dealt yet; absent until the first deal. */
let rest: number[] | undefined;

export const CardFactory = {
  createByTypeAndId(type: number, id: number) {
    const index = type === CardTypes.JOKER ? id - CardValues.VALUE_JOKER_SMALL + JOKERS : type * SUIT + id;
    return new BaseCard(index, id, type);
  },

  createByIndex(index: number) {
    if (index < 0) return this.createBackCard();
    if (index >= JOKERS) {
      return new BaseCard(index, index - JOKERS + CardValues.VALUE_JOKER_SMALL, CardTypes.JOKER);
    }
    return new BaseCard(index, index % SUIT, Math.floor(index / SUIT));
  },

  getCards(cards: readonly number[]) {
    return cards.map(index => this.createByIndex(index));
  },

  /** A face-down card. */
  createBackCard() {
    return new BaseCard(-1, CardValues.VALUE_UNKNOW, CardTypes.UNKNOW);
  },

  createBackCards(count: number) {
    return Array.from({ length: count }, () => this.createBackCard());
  },

  /** Puts all cards back into the deck that `create` deals from. */
  reset() {
    rest = Array.from({ length: DECK }, (_, index) => index);
    return rest;
  },

  /** Deals random cards, fewer when the deck runs out. */
  create(count: number) {
    const deck = rest ?? this.reset();
    const dealt: BaseCard[] = [];
    while (dealt.length < count) {
      const index = RandomUtils.getByArray(deck);
      if (index === undefined) break;
      ArrayUtils.remove(deck, index);
      dealt.push(this.createByIndex(index));
    }
    return dealt;
  },
};

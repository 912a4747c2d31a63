// Unused: creates cards from their index, creates face-down cards, and deals random cards.

import { BaseCard, CardTypes, CardValues } from '../cards';
import { createByTypeAndId, FIRST_JOKER, SUIT_SIZE } from '../deck';
import { ArrayUtils, RandomUtils } from './random';

const DECK = 54;

/** The indexes of the cards that have not been dealt yet. Undefined until the first deal. */
let remaining: number[] | undefined;

export function createByIndex(index: number) {
  if (index < 0) return createBackCard();
  if (index >= FIRST_JOKER) {
    return createByTypeAndId(CardTypes.JOKER, index - FIRST_JOKER + CardValues.VALUE_JOKER_SMALL);
  }
  return createByTypeAndId(Math.floor(index / SUIT_SIZE), index % SUIT_SIZE);
}

export function getCards(cards: readonly number[]) {
  return cards.map(createByIndex);
}

export function createBackCard() {
  return new BaseCard(-1, CardValues.VALUE_UNKNOW, CardTypes.UNKNOW);
}

export function createBackCards(count: number) {
  return Array.from({ length: count }, createBackCard);
}

/** Puts all cards back into the deck. */
export function reset() {
  remaining = Array.from({ length: DECK }, (_, index) => index);
  return remaining;
}

/** Deals `count` random cards, or all remaining cards if there are fewer. */
export function create(count: number) {
  const deck = remaining ?? reset();
  const dealt: BaseCard[] = [];
  while (dealt.length < count) {
    const index = RandomUtils.getByArray(deck);
    if (index === undefined) break;
    ArrayUtils.remove(deck, index);
    dealt.push(createByIndex(index));
  }
  return dealt;
}

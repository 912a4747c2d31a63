// Spare: cards by their places in the deck, face-down ones, and a dealer. The game server has its own.

import { BaseCard, CardTypes, CardValues } from '../cards';
import { createByTypeAndId, JOKERS, SUIT } from '../deck';
import { ArrayUtils, RandomUtils } from './lists';

const DECK = 54;

/** Deck places not dealt yet; absent until the first deal. */
let rest: number[] | undefined;

export function createByIndex(index: number) {
  if (index < 0) return createBackCard();
  if (index >= JOKERS) {
    return createByTypeAndId(CardTypes.JOKER, index - JOKERS + CardValues.VALUE_JOKER_SMALL);
  }
  return createByTypeAndId(Math.floor(index / SUIT), index % SUIT);
}

export function getCards(cards: readonly number[]) {
  return cards.map(createByIndex);
}

/** A face-down card. */
export function createBackCard() {
  return new BaseCard(-1, CardValues.VALUE_UNKNOW, CardTypes.UNKNOW);
}

export function createBackCards(count: number) {
  return Array.from({ length: count }, createBackCard);
}

/** Puts all cards back into the deck that `create` deals from. */
export function reset() {
  rest = Array.from({ length: DECK }, (_, index) => index);
  return rest;
}

/** Deals random cards, fewer when the deck runs out. */
export function create(count: number) {
  const deck = rest ?? reset();
  const dealt: BaseCard[] = [];
  while (dealt.length < count) {
    const index = RandomUtils.getByArray(deck);
    if (index === undefined) break;
    ArrayUtils.remove(deck, index);
    dealt.push(createByIndex(index));
  }
  return dealt;
}

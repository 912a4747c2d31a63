import { BaseCard, CardTypes, CardValues } from './cards';

/** A deck has 13 cards of each suit, then the jokers. */
export const SUIT = 13;
export const JOKERS = 52;

export function createByTypeAndId(type: number, id: number) {
  const index = type === CardTypes.JOKER ? id - CardValues.VALUE_JOKER_SMALL + JOKERS : type * SUIT + id;
  return new BaseCard(index, id, type);
}

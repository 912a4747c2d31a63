import { BaseCard, CardTypes, CardValues } from './cards';

// A sorted deck consists of the 13 cards of each suit, followed by the two jokers.
export const SUIT_SIZE = 13;
export const FIRST_JOKER = 52;

export function createByTypeAndId(type: number, id: number) {
  const index =
    type === CardTypes.JOKER ? id - CardValues.VALUE_JOKER_SMALL + FIRST_JOKER : type * SUIT_SIZE + id;
  return new BaseCard(index, id, type);
}

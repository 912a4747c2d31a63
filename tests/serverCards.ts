import { deck, strength } from '../server/cards';
import { FACES, SUITS } from './cardNotation';

// Converts cards between text and the numbers that stand for cards in messages.

/** Removes the cards in `text` from the list and returns them. The suits do not matter. */
function take(list: number[], text: string): number[] {
  return [...text].flatMap(face => {
    const index = list.findIndex(card => FACES[strength(card)] === face);
    if (index < 0) throw new Error(`no ${face} left for ${text}`);
    return list.splice(index, 1);
  });
}

/** Deals the given hands from one deck, so that no card is dealt twice. */
export function deal<T extends string[]>(...hands: T): { [hand in keyof T]: number[] };
export function deal(...hands: string[]): number[][] {
  const cards = [...deck];
  return hands.map(hand => take(cards, hand));
}

/** Returns the cards of a hand that match `text`. The hand does not change. */
export const pick = (hand: readonly number[], text: string): number[] => take([...hand], text);

/** Writes cards as text, leaving out the suits. */
export const faces = (cards: readonly number[]): string => cards.map(card => FACES[strength(card)]).join('');

/** Returns the rank and the suit of a card, such as "K♥". */
export const cardName = (card: number): string => FACES[strength(card)]! + (SUITS[4 - (card >> 4)] ?? '');

import { deck, strength } from '../server/cards';
import { FACES, SUITS } from './cardNotation';

// Cards as messages encode them.

/** Takes cards out of a list, whatever their suits. */
function take(list: number[], text: string): number[] {
  return [...text].flatMap(face => {
    const index = list.findIndex(card => FACES[strength(card)] === face);
    if (index < 0) throw new Error(`no ${face} left for ${text}`);
    return list.splice(index, 1);
  });
}

/** Deals hands from one deck. */
export function deal<T extends string[]>(...hands: T): { [hand in keyof T]: number[] };
export function deal(...hands: string[]): number[][] {
  const cards = [...deck];
  return hands.map(hand => take(cards, hand));
}

/** Finds cards in a hand. */
export const pick = (hand: readonly number[], text: string): number[] => take([...hand], text);

/** The text of cards, without suits. */
export const faces = (cards: readonly number[]): string => cards.map(card => FACES[strength(card)]).join('');

/** The text of a card with its suit. */
export const cardName = (card: number): string => FACES[strength(card)]! + (SUITS[4 - (card >> 4)] ?? '');

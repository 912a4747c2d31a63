import type { ICardModel } from '../src/table/cards/interfaces';

const VALUES = '3456789TJQKA2'; // T is the 10
const SUITS = '♦♣♥♠';

/** Cards as text: "K♥", or only "K", which gets the next suit from spades down; s and b are the jokers. */
export const cards = (text: string): ICardModel[] =>
  (text.match(/[sb]|.[♦♣♥♠]?/g) ?? []).map(([face = '', suit], i, all) => {
    const num = VALUES.indexOf(face);
    if (num < 0) return { num: 13, color: face === 's' ? 4 : 5 };
    return {
      num,
      color: suit ? SUITS.indexOf(suit) : 3 - all.slice(0, i).filter(card => card === face).length,
    };
  });

/** The text of cards, without suits. */
export const faces = (cards: readonly ICardModel[]) =>
  cards.map(({ num, color }) => VALUES[num] ?? 'sb'[color - 4]).join('');

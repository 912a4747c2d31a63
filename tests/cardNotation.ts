// How tests write cards: a letter for the rank and, where it matters, the suit, as in "K♥K♠3".

/** The ranks from low to high. T is the ten, s and b are the small and the big joker. */
export const FACES = '3456789TJQKA2sb';
export const SUITS = '♦♣♥♠';
const SMALL_JOKER = FACES.indexOf('s');

/**
 * Reads cards as indexes of `FACES` and `SUITS`. A card without a suit gets the next one from spades down:
 * "KKK" are the kings of spades, hearts and clubs. The jokers form a suit of their own, after the others.
 */
export function parseCards(text: string): { rank: number; suit: number }[] {
  const cards = text.replaceAll(' ', '').match(/.[♦♣♥♠]?/g) ?? [];
  return cards.map((card, i) => {
    const [face = '', suit] = card;
    const rank = FACES.indexOf(face);
    if (rank < 0) throw new Error(`"${card}" is not a card`);
    if (rank >= SMALL_JOKER) return { rank, suit: SUITS.length };
    const before = cards.slice(0, i).filter(each => each === face).length;
    return { rank, suit: suit ? SUITS.indexOf(suit) : SUITS.length - 1 - before };
  });
}

// Tests write cards as text: one character for the rank and an optional symbol for the suit, as in "K♥K♠3".

/** The ranks from low to high. T is the ten; s and b are the small and the big joker. */
export const FACES = '3456789TJQKA2sb';
export const SUITS = '♦♣♥♠';
const SMALL_JOKER = FACES.indexOf('s');

/**
 * Converts text to indexes in `FACES` and `SUITS`. Cards of equal rank without a suit get different suits,
 * starting with spades: "KKK" stands for the kings of spades, hearts and clubs. Jokers have the suit 4.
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

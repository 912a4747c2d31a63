import { type BaseCard, CardFactory, CardsCompositionInfo, CardTypes, DDZRule } from '../src/rules';

// Cards as the rules know them, in letters.

export const FACES = '3456789TJQKA2sb'; // T is the 10, s and b are the jokers

/** One card per letter; equal ones get the highest suits first, as the plays that are built from them do. */
export function cards(faces: string): BaseCard[] {
  const seen = new Map<string, number>();
  return [...faces.replaceAll(' ', '')].map(face => {
    const count = seen.get(face) ?? 0;
    seen.set(face, count + 1);
    const value = FACES.indexOf(face);
    return CardFactory.createByTypeAndId(value > 12 ? CardTypes.JOKER : CardTypes.SPADES - count, value);
  });
}
export const faces = (list: readonly BaseCard[] = []) => list.map(card => FACES[card.id]).join('');
export const hold = (text: string) => new CardsCompositionInfo(cards(text));
export const classify = (text: string) => DDZRule.getTakeCardsType(hold(text), true);

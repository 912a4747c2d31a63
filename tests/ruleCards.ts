import { type BaseCard, CardFactory, CardsCompositionInfo, DDZRule } from '../src/rules';
import { FACES, parseCards } from './cardNotation';

// Converts text to cards of the `rules` module, and cards to text.

export { FACES };

export const cards = (text: string): BaseCard[] =>
  parseCards(text).map(({ rank, suit }) => CardFactory.createByTypeAndId(suit, rank));

/** Converts cards to text without suits. */
export const faces = (cards: readonly BaseCard[] = []) => cards.map(({ id }) => FACES[id]).join('');

export const hold = (text: string) => new CardsCompositionInfo(cards(text));
export const classify = (text: string) => DDZRule.getTakeCardsType(hold(text), true);

import { type BaseCard, CardFactory, CardsCompositionInfo, DDZRule } from '../src/rules';
import { FACES, parseCards } from './cardNotation';

// Converts cards between text and the objects of the `rules` module.

export { FACES };

export const cards = (text: string): BaseCard[] =>
  parseCards(text).map(({ rank, suit }) => CardFactory.createByTypeAndId(suit, rank));

/** Converts cards to text without suits. */
export const faces = (cards: readonly BaseCard[] = []) => cards.map(({ id }) => FACES[id]).join('');

export const hold = (text: string) => new CardsCompositionInfo(cards(text));
export const classify = (text: string) => DDZRule.getTakeCardsType(hold(text), true);

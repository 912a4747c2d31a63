import { type BaseCard, CardFactory, CardsCompositionInfo, DDZRule } from '../src/rules';
import { FACES, parseCards } from './cardNotation';

// Cards as the rules represent them.

export { FACES };

export const cards = (text: string): BaseCard[] =>
  parseCards(text).map(({ rank, suit }) => CardFactory.createByTypeAndId(suit, rank));

/** The text of cards, without suits. */
export const faces = (cards: readonly BaseCard[] = []) => cards.map(({ id }) => FACES[id]).join('');

export const hold = (text: string) => new CardsCompositionInfo(cards(text));
export const classify = (text: string) => DDZRule.getTakeCardsType(hold(text), true);

import { type SceneNode, Sprite } from '../src/engine';
import { find } from '../src/engine/drive';
import { CardView } from '../src/table/cards/cardFace';
import type { ICardModel } from '../src/table/cards/interfaces';
import { FACES, parseCards, SUITS } from './cardNotation';

// Converts cards between text and the card objects of the client's `table` module.

/** Both jokers have this `num`. They differ only in `color`. */
const JOKER = 13;

export const cards = (text: string): ICardModel[] =>
  parseCards(text).map(({ rank, suit }) =>
    rank < JOKER ? { num: rank, color: suit } : { num: JOKER, color: suit + rank - JOKER },
  );

/** Converts cards to text without suits. */
export const faces = (cards: readonly ICardModel[]) =>
  cards.map(({ num, color }) => FACES[num < JOKER ? num : JOKER + color - SUITS.length]).join('');

/** Returns the names of the rank image and the suit image for each child card of the node at `path`. */
export function pictures(path: string): string[] {
  return find(path).children.map(card => {
    const layout = card.find('Layout') ?? card.find('Front/Layout')!;
    const joker = layout.find('Specal')!.active;
    const picture = (node?: SceneNode) => node?.get(Sprite)?.picture?.path.split('/').at(-1);
    const value =
      card.find('num') ?? card.find('Front/num') ?? layout.find(joker ? 'Specal/num' : 'Normal/num');
    const [suit] = layout.find(joker ? 'Specal' : 'Normal')!.children.slice(-1);
    return `${picture(value)} ${picture(suit)}`;
  });
}

/** Returns the nodes of all cards in the subtree at `path`. */
export const cardsIn = (path: string) =>
  find(path)
    .getAllBelow(CardView)
    .map(card => card.node);

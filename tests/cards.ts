import { type SceneNode, Sprite } from '../src/engine';
import { find } from '../src/engine/drive';
import { CardView } from '../src/table/cards/cardFace';
import type { ICardModel } from '../src/table/cards/interfaces';
import { FACES, parseCards, SUITS } from './cardNotation';

// Cards as the client's table represents them.

/** Both jokers have this number and differ in colour. */
const JOKER = 13;

export const cards = (text: string): ICardModel[] =>
  parseCards(text).map(({ rank, suit }) =>
    rank < JOKER ? { num: rank, color: suit } : { num: JOKER, color: suit + rank - JOKER },
  );

/** The text of cards, without suits. */
export const faces = (cards: readonly ICardModel[]) =>
  cards.map(({ num, color }) => FACES[num < JOKER ? num : JOKER + color - SUITS.length]).join('');

/** The images of the cards below a node: rank and suit. */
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

/** The cards below a node, at any depth. */
export const cardsIn = (path: string) =>
  find(path)
    .getAllBelow(CardView)
    .map(card => card.node);

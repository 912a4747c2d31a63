import { type SceneNode, Sprite } from '../src/engine';
import { find } from '../src/engine/drive';
import { CardView } from '../src/table/cards/cardFace';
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

/** The pictures of the cards below a node: value and suit. */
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

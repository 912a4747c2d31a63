import type { BaseCard } from './cards';

export class Point {
  constructor(
    public x: number,
    public y: number,
  ) {}
}

export const RandomUtils = {
  /** A whole number from `min` to `max`, both included. */
  get(min = 0, max = 100) {
    return min + Math.floor(Math.random() * (max - min + 1));
  },

  getByArray<T>(array?: readonly T[]): T | undefined {
    return array?.length ? array[this.get(0, array.length - 1)] : undefined;
  },

  /** Draws from 0 to `max` and finds the element whose weight, added to those before it, reaches the draw. */
  getByProbability<T>(array: readonly T[] | undefined, probability: readonly number[], max = 100) {
    if (!array?.length) return undefined;
    const draw = this.get(0, max);
    let total = 0;
    return array.find((_, i) => {
      total += probability[i];
      return draw <= total;
    });
  },

  /** The same elements in random order, in a new list. */
  rearrange<T>(array: readonly T[]) {
    const rest = [...array];
    return array.map(() => rest.splice(this.get(0, rest.length - 1), 1)[0]);
  },
};

export const ArrayUtils = {
  /** Takes every occurrence of the items out of the list. */
  remove<T>(list: T[], ...items: T[]) {
    for (let i = list.length - 1; i >= 0; i--) {
      if (items.includes(list[i])) list.splice(i, 1);
    }
  },
};

export const CardSorter = {
  /** A sorted copy: by value (mode 1) or the larger groups of equal value first (mode 2), always downwards. */
  sortCards(cards?: readonly BaseCard[], sortMode = 1) {
    const sorted = cards && [...cards].sort(this.compareCardId);
    if (sortMode === 1) return sorted;
    if (sortMode === 2) return sorted && this.getSameIDCards(sorted).sort(this.compareCardGroup).flat();
    return undefined;
  },

  compareCardId(a: BaseCard, b: BaseCard) {
    return b.id - a.id || b.type - a.type;
  },

  compareCardGroup(a: readonly BaseCard[], b: readonly BaseCard[]) {
    return b.length - a.length || (a.length && b[0].id - a[0].id);
  },

  /** One group per value, in the order in which the values first appear. */
  getSameIDCards(cards: readonly BaseCard[]) {
    const groups = new Map<number, BaseCard[]>();
    for (const card of cards) {
      const group = groups.get(card.id);
      if (group) group.push(card);
      else groups.set(card.id, [card]);
    }
    return [...groups.values()];
  },
};

export const GameResourceDefinition = {
  CARD_COLOR_SPADES: 'Spades',
  CARD_COLOR_HEARTS: 'Hearts',
  CARD_COLOR_FLOWERS: 'Flowers',
  CARD_COLOR_BOXS: 'Boxs',
  CARD_BACKGROUND: 'card_z',
  CARD_BACK_COLOR: 'card_f',
} as const;

export enum RoleDirctions {
  INVALID = -1,
  CENTER,
  LEFT,
  RIGHT,
  CENTER_ON,
  CENTER_FEN,
}

/** The items from `start` up to, not including, `end` in a new list. */
export function cloneArray<T>(org: readonly T[], start = 0, end = org.length) {
  return org.slice(start, end);
}

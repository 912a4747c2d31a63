// Unused: sorts a hand by value, or by how many cards have the same value.

import type { BaseCard } from '../cards';

export const CardSorter = {
  /** Returns a sorted copy. Mode 1 sorts by value; mode 2 puts the largest groups of equal cards first. */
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
    return b.length - a.length || (a[0] && b[0] ? b[0].id - a[0].id : 0);
  },

  /** Returns one group per value, in the order in which the values first appear. */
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

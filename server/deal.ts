import { deck } from './cards';
import type { Random } from './random';

export interface Deal {
  /** By seat. */
  hands: number[][];
  bottom: number[];
}

export function shuffled(random: Random): Deal {
  const cards = [...deck];
  for (let i = cards.length - 1; i > 0; i--) {
    const j = random(i + 1);
    [cards[i], cards[j]] = [cards[j]!, cards[i]!];
  }
  return { hands: [0, 17, 34].map(from => cards.slice(from, from + 17)), bottom: cards.slice(51) };
}

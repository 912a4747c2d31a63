import { expect, test } from 'vitest';
import { cards, faces } from '../../../tests/ruleCards';
import { CardFactory } from '..';
import { CardSorter } from './sorting';

test('each card is dealt once, and cards are sorted by value or by group size', () => {
  CardFactory.reset();
  const deck = CardFactory.create(60);
  expect(new Set(deck.map(card => card.index)).size).toBe(54);
  expect(CardFactory.create(1)).toEqual([]);
  for (const card of deck) expect(CardFactory.createByTypeAndId(card.type, card.id)).toEqual(card);
  expect(faces(CardSorter.sortCards(deck)).slice(0, 7)).toBe('bs2222A');
  expect(faces(CardSorter.sortCards(cards('394499'), 2))).toBe('999443');
});

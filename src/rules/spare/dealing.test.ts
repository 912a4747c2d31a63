/*
 * Checks that dealing gives 54 different cards and then none, and that sorting orders them.
 */
import { expect, test } from 'vitest';
import { cards, faces } from '../../../tests/ruleCards';
import { createByTypeAndId } from '../deck';
import { create, reset } from './dealing';
import { CardSorter } from './sorting';

test('each card of the deck is dealt once', () => {
  reset();
  const deck = create(60);
  expect(new Set(deck.map(card => card.index)).size).toBe(54);
  expect(create(1)).toEqual([]);
  for (const card of deck) expect(createByTypeAndId(card.type, card.id)).toEqual(card);
});

test('cards can be sorted by value, or by how many cards have the same value', () => {
  // The deck is shared module state that the previous test has emptied; without a reset nothing
  // would be dealt here.
  reset();
  expect(faces(CardSorter.sortCards(create(54))).slice(0, 7)).toBe('bs2222A');
  expect(faces(CardSorter.sortCards(cards('394499'), 2))).toBe('999443');
});

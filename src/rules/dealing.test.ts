import { expect, test } from 'vitest';
import { cards, faces } from '../../tests/ruleCards';
import { CardFactory } from '.';
import { CardSorter } from './sorting';

// Asking for 60 cards yields the 54 of the deck, and the next request yields none until a reset.
test('each card of the deck is dealt once', () => {
  CardFactory.reset();
  const deck = CardFactory.create(60);
  expect(new Set(deck.map(card => card.index)).size).toBe(54);
  expect(CardFactory.create(1)).toEqual([]);
  // Suit and value alone must give back the same index.
  for (const card of deck) expect(CardFactory.createByTypeAndId(card.type, card.id)).toEqual(card);
});

test('cards can be sorted by value, or by how many cards have the same value', () => {
  CardFactory.reset();
  expect(faces(CardSorter.sortCards(CardFactory.create(54))).slice(0, 7)).toBe('bs2222A');
  // Three nines come before two fours, and the single three is last.
  expect(faces(CardSorter.sortCards(cards('394499'), 2))).toBe('999443');
});

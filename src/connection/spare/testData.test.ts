/*
 * Calls `GetTestData` twice with different messages, so returning the argument would fail.
 */
import { expect, test } from 'vitest';
import { GetTestData } from './testData';

test('GetTestData() always returns the first message that was stored under a key', () => {
  GetTestData('deal', { cards: [3] });
  expect(GetTestData('deal', { cards: [4] })).toEqual({ cards: [3] });
});

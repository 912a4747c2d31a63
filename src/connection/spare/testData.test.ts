import { expect, test } from 'vitest';
import { GetTestData } from './testData';

test('the first message replaces all later ones', () => {
  GetTestData('deal', { cards: [3] });
  expect(GetTestData('deal', { cards: [4] })).toEqual({ cards: [3] });
});

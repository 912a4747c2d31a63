/*
 * Tests how the search by id treats repeated ids and items without an id.
 */
import { expect, test, vi } from 'vitest';
import { FindWihtIdDo } from '.';

test('`FindWihtIdDo` processes only the first item with the given id', () => {
  const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
  const items: { id?: number; hits: number }[] = [{ hits: 0 }, { id: 2, hits: 0 }, { id: 2, hits: 0 }];
  FindWihtIdDo(items, 2, item => item.hits++);
  FindWihtIdDo(items, undefined, item => item.hits++);
  expect(items.map(item => item.hits)).toEqual([0, 1, 0]);
  // The first item is logged once per call; an undefined id matches nothing, not even that item.
  expect(errors.mock.calls).toEqual([["item not has 'id' field"], ["item not has 'id' field"]]);
});

import { expect, test, vi } from 'vitest';
import { FindWihtIdDo } from '.';

test('the first item of an id is served, and items without one are named', () => {
  const complaints = vi.spyOn(console, 'error').mockImplementation(() => {});
  const items: { id?: number; hits: number }[] = [{ hits: 0 }, { id: 2, hits: 0 }, { id: 2, hits: 0 }];
  FindWihtIdDo(items, 2, item => item.hits++);
  FindWihtIdDo(items, undefined, item => item.hits++);
  expect(items.map(item => item.hits)).toEqual([0, 1, 0]);
  expect(complaints.mock.calls).toEqual([["item not has 'id' field"], ["item not has 'id' field"]]);
});

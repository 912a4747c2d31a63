/*
 * Checks that one component shows exactly one of two sibling nodes, chosen by the number in the
 * shared model. The number is set before the window exists and changed afterwards, which covers
 * both the first update in `start` and the updates that the setter triggers.
 */
import { expect, test } from 'vitest';
import { part, prefab, ref } from '../../engine';
import { boot, run, shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ViewVaryBaseCom } from './appearance';
import { IViewVaryModel } from './interfaces';

test('a window switches to the appearance that the server selects', async () => {
  const model = objectMgr.Single(IViewVaryModel);
  model.is_new_pattern = 1;
  const window = prefab({
    name: 'Window',
    with: [part(ViewVaryBaseCom, { ndList: [ref('Old'), ref('New')] })],
    children: [{ name: 'Old' }, { name: 'New', active: false }],
  });
  await boot({ test: prefab({ children: [window] }) }, 'test');
  await run(0.05);
  const shownNodes = () => [shown('Window/Old'), shown('Window/New')];
  expect(shownNodes()).toEqual([false, true]);
  model.is_new_pattern = 0;
  expect(shownNodes()).toEqual([true, false]);
  // `ndList` has no entry at index 2, so the window keeps the appearance that it had.
  model.is_new_pattern = 2;
  expect(shownNodes()).toEqual([true, false]);
});

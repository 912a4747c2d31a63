/*
 * Checks that a window with two looks shows the one whose index is in the shared model, both when
 * the number was set before the window was booted and when it changes while the window is open.
 */
import { expect, test } from 'vitest';
import { part, prefab, ref } from '../../engine';
import { boot, run, shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IViewVaryModel } from './interfaces';
import { ViewVaryBaseCom } from './oldAndNewLook';

test('a player sees the look that the server has chosen for him', async () => {
  const model = objectMgr.Single(IViewVaryModel);
  model.is_new_pattern = 1;
  const window = prefab({
    name: 'Window',
    with: [part(ViewVaryBaseCom, { ndList: [ref('Old'), ref('New')] })],
    children: [{ name: 'Old' }, { name: 'New', active: false }],
  });
  await boot({ test: prefab({ children: [window] }) }, 'test');
  await run(0.05);
  const looks = () => [shown('Window/Old'), shown('Window/New')];
  expect(looks()).toEqual([false, true]);
  model.is_new_pattern = 0;
  expect(looks()).toEqual([true, false]);
  // The window has looks only for 0 and 1, so another number must leave the present look
  // unchanged.
  model.is_new_pattern = 2;
  expect(looks()).toEqual([true, false]);
});

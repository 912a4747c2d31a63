/*
 * Shows and hides three loading overlays through the bus: one that unregisters itself when hidden,
 * one that stays registered, and one whose bar fills in a second. The bar's overlay goes only
 * after two calls of `hide`, one from the bus and one from its own animation.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../../tests/nodes';
import { Label, Sprite } from '../../engine';
import { run } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ILoadingBus, ILoadingView, LoadingViewEx } from '..';
import { LoadingAutoRemove, LoadingProvider, LoadingView } from './loading';

beforeEach(emptyScene);

test('loading overlays can be shown once, or fill a bar and disappear', async () => {
  const overlay = (name: string) =>
    add(child(name), LoadingViewEx, { viewNode: child('View'), tipTxt: add(child('tip'), Label) });
  const [once, stays] = [overlay('Once'), overlay('Stays')];
  once.node.add(LoadingAutoRemove);
  add(child('Provider'), LoadingProvider, { loading: stays });
  const filling = add(child('Filling'), LoadingView, { prograss: add(child('bar'), Sprite) });
  // Lets the `start` methods run, which register overlays and attach the `onHide` listener; the
  // bus finds its overlays in that registry.
  await run(0.1);
  const bus = objectMgr.Single(ILoadingBus);
  bus.Show({ msg: 'wait' });
  expect([once.active, stays.active, stays.tipTxt.text]).toEqual([true, true, 'wait']);
  bus.Hide();
  bus.Show();
  expect([once.active, stays.active, stays.tipTxt.text]).toEqual([false, true, '']);
  await run(0.5);
  // 0.1 and 0.5 seconds of the 1 second animation have passed.
  expect(filling.prograss.filled).toBeCloseTo(0.6, 1);
  expect(filling.alive).toBe(true);
  await run(0.5);
  expect(filling.alive).toBe(false);
  expect(objectMgr.GetNewedObjects(ILoadingView)).not.toContain(filling);
});

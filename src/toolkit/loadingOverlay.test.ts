/*
 * Checks that one call to the loading bus reaches all registered overlays, and that a time limit
 * counts from the latest call.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Label } from '../engine';
import { run } from '../engine/drive';
import { objectMgr } from '../framework';
import { ILoadingBus, ILoadingView, LoadingRotate, LoadingViewEx } from '.';

beforeEach(emptyScene);

test('all registered loading overlays are shown and hidden together', async () => {
  const overlays = ['A', 'B'].map(name => {
    const view = add(child(name), LoadingViewEx, {
      viewNode: child('View'),
      tipTxt: add(child('tip'), Label),
    });
    // Registered by hand before `start` runs. `start` then finds the view in the list and does not
    // add it twice.
    objectMgr.AddToNewed(ILoadingView, view);
    return view;
  });
  await run(0.1);
  const bus = objectMgr.Single(ILoadingBus);
  bus.Show({ msg: 'wait' });
  expect(overlays.map(({ active, tipTxt }) => [active, tipTxt.text])).toEqual(Array(2).fill([true, 'wait']));
  bus.Hide();
  expect(overlays.map(({ active }) => active)).toEqual([false, false]);
  bus.Show();
  expect(overlays.map(({ active, tipTxt }) => [active, tipTxt.text])).toEqual(Array(2).fill([true, '']));

  // An overlay hides itself `most` seconds after the latest call.
  const spinner = add(child('spinner'), LoadingRotate, { speed: 10 }).node;
  const seen: boolean[] = [];
  // The first two waits add up to 1.4 s, but the second `Show` restarts the 1 s limit. Only the
  // 1.1 s wait outlasts it.
  for (const seconds of [0.7, 0.7, 1.1]) {
    bus.Show({ msg: 'wait', most: 1 });
    await run(seconds);
    seen.push(overlays[0]!.active);
  }
  expect(seen).toEqual([true, true, false]);
  // 10 degrees per second for 0.7 + 0.7 + 1.1 = 2.5 s.
  expect(spinner.angle).toBeCloseTo(25);
});

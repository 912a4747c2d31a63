/*
 * Checks how `ProcessViewBus` limits the fraction, fills the bar and picks a formatter.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Label, Sprite } from '../engine';
import { objectMgr } from '../framework';
import { type IProcessTxtFormater, IProcessViewBus, ProcessView } from '.';

beforeEach(emptyScene);

// 1 / 0 is Infinity and is limited to 1, while 0 / 0 is NaN and becomes 0. 0.29 * 100 is slightly
// below 29 in floating point, so rounding down gives 28%.
test.each([
  [50, 100, 0.5, '50%'],
  [150, 100, 1, '100%'],
  [-5, 100, 0, '0%'],
  [29, 100, 0.29, '28%'],
  [1, 0, 1, '100%'],
  [0, 0, 0, '0%'],
  [1, -1, 0, '0%'],
])('progress of %d out of %d fills the bar to %d and shows %s', (min, max, percent, text) => {
  const view = add(child('Bar'), ProcessView, {
    percentImg: add(child('img'), Sprite),
    percentTxt: add(child('txt'), Label),
  });
  const bus = objectMgr.Single(IProcessViewBus);
  bus.Process({ min, max }, view);
  expect([view.percentImg.fill, view.percentTxt.text]).toEqual([
    { axis: 'x', start: 0, range: percent },
    text,
  ]);

  class Plain implements IProcessTxtFormater {
    format = String;
  }
  class Derived extends Plain {}
  objectMgr.GetNewedObjects(Plain).length = 0;
  // An instance of a subclass does not count as a registered `Plain`, so the default text stays
  // until a real `Plain` is added.
  objectMgr.AddToNewed(Plain, new Derived());
  bus.Process({ min, max }, view, Plain);
  expect(view.percentTxt.text).toBe(text);
  objectMgr.AddToNewed(Plain, new Plain());
  bus.Process({ min, max }, view, Plain);
  expect(view.percentTxt.text).toBe(String(percent));
});

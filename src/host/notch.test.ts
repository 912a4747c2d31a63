/*
 * Opens the hall and two pop-ups with a strip of 150 units above the safe area, and expects no
 * visible button or text to have its centre there. Then it removes the strip and checks that the
 * title is not lowered.
 */
import { expect, test } from 'vitest';
import { openHall, pass } from '../../tests/client';
import { JumpWebViewPopView } from '../account/termsPage';
import { Button, display, Label } from '../engine';
import { find, point } from '../engine/drive';
import { objectMgr } from '../framework';
import { ExtractViewPopUp } from '../hall/withdrawal/interfaces';
import { IPopUpBus } from '../toolkit';
import { FakeHost } from './fakeHost';

/** The visible buttons and texts whose centre is above the safe area. */
const covered = () =>
  ['GameCanvas_used', 'HallCanvas-used']
    .flatMap(canvas => [...find(canvas).getAllBelow(Button), ...find(canvas).getAllBelow(Label)])
    .filter(({ node }) => node.shown && point(node).y > display.safe.height)
    .map(({ node }) => node.path);

test('the notch covers no button and no text', async () => {
  new FakeHost();
  display.visible = { ...display.visible, height: 2400 };
  // `y` stays the same, so only the top shrinks: with `y` at 0, the status bar height is 2400 -
  // 2250 = 150.
  display.safe = { ...display.visible, height: 2400 - 150 };
  await openHall();
  expect(covered()).toEqual([]);
  for (const page of [ExtractViewPopUp, JumpWebViewPopView]) {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(page, true);
    await pass(0.5);
    expect(covered()).toEqual([]);
  }

  display.safe = display.visible;
  // `SafeAreaToTop` reads the height only in `onLoad`, so the hall has to be opened again.
  await openHall();
  objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractViewPopUp, true);
  await pass(0.5);
  const title = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim/Node/Title';
  expect(point(title).y).toBe(2400 - 150); // without a notch, the title keeps its place
});

/*
 * Checks the opening animations and the close button of both kinds of pop-up in a small scene. The
 * windows are opened through the pop-up bus, and the engine clock is advanced by hand between the
 * checks.
 */
import { expect, it } from 'vitest';
import { CanvasRoot, part, prefab } from '../engine';
import { boot, find, run, shown, tap } from '../engine/drive';
import { objectMgr } from '../framework';
import { AlphaAnimView, APopupView, IPopUpBus } from '../toolkit';
import { fadePopUp, PopView, popUp } from './shared';

/**
 * The bus addresses a window by its class, so each test window needs a subclass of its own.
 */
class Grows extends APopupView {
  override getType() {
    return Grows;
  }
}
class Fades extends APopupView {
  override getType() {
    return Fades;
  }
}

it('opens windows by growing or fading and closes them by their button', async () => {
  const canvas = {
    name: 'Canvas',
    with: [part(CanvasRoot)],
    children: [
      popUp('One', { with: [part(Grows)] }),
      fadePopUp('Two', { with: [part(Fades)], node: { children: [PopView] } }),
    ],
  };
  await boot({ scene: prefab({ children: [canvas] }) }, 'scene');
  await run(0.05);
  const [grows, fades] = ['One', 'Two'].map(name => find(`Canvas/${name}/PopUpView/View/Anim`));
  const frame = find(`${fades!.path}/Node/PopView/Frame`);
  const bus = objectMgr.Single(IPopUpBus);
  bus.SetActiveImmediately(Grows, true);
  // No time has passed since the window was opened, so the scale is still at its starting value of
  // 0.8.
  expect([shown(grows!), grows!.scale.x]).toEqual([true, 0.8]);
  bus.SetActiveImmediately(Fades, true);
  expect([fades!.get(AlphaAnimView)!.alpha, frame.scale.x]).toEqual([0, 0.8]);
  await run(0.3);
  expect([grows!.scale.x, fades!.get(AlphaAnimView)!.alpha, frame.scale.x]).toEqual([1, 1, 1]);
  frame.parent!.active = false;
  // The tap must close only the second window and leave the first one open.
  tap(`${fades!.path}/CloseBtn`);
  expect([shown(fades!), shown(grows!)]).toEqual([false, true]);
});

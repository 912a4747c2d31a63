/*
 * Tests how windows open, close and replace each other, with the engine driven by hand. Each test
 * starts from a freshly booted scene with a home screen and two windows: `One`, which scales up,
 * and `Two`, which fades. The tests switch them through the pop-up bus and advance time in small
 * steps with `run`, so that they can check opacities in the middle of a fade.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { CanvasRoot, KeepVisible, type Picture, part, picture, prefab } from '../engine';
import { boot, drag, find, frame, point, run, shown, tap } from '../engine/drive';
import { objectMgr } from '../framework';
import { APopupView, HideBehindWindows, IPopUpBus, type PopupType } from '../toolkit';
import { fadePopUp, PopView, panel, popUp } from './windows';

/**
 * The class itself serves as the type of the pop-up, so a test can pass `Grows` straight to `set`.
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

const viewOf = (name: string) => find(`Canvas/${name}/PopUpView/View`);
const contentOf = (name: string) => find(`Canvas/${name}/PopUpView/View/Anim`);
const set = (type: PopupType, active: boolean) =>
  objectMgr.Single(IPopUpBus).SetActiveImmediately(type, active);
/** Combined opacity of the backdrops of all windows, from 0 to 1. */
const dark = () =>
  1 - ['One', 'Two'].reduce((light, name) => light * (1 - viewOf(name).find('Mask')!.opacity / 255), 1);

beforeEach(async () => {
  const canvas = {
    name: 'Canvas',
    with: [part(CanvasRoot)],
    children: [
      { name: 'Home', with: [part(HideBehindWindows)] },
      popUp('One', { with: [part(Grows)], node: { children: [panel(800, 500)] } }),
      fadePopUp('Two', { with: [part(Fades)], node: { children: [PopView] } }),
    ],
  };
  await boot({ scene: prefab({ children: [canvas] }) }, 'scene');
  await run(0.05);
});

test('a window scales up when it opens, and ignores touches while it fades out', async () => {
  set(Grows, true);
  expect([shown(contentOf('One')), contentOf('One').scale.x, contentOf('One').opacity]).toEqual([
    true,
    0.8,
    0,
  ]);
  await run(0.3);
  expect([contentOf('One').scale.x, contentOf('One').opacity]).toEqual([1, 255]);

  tap(`${contentOf('One').path}/CloseBtn`);
  // The window counts as closed at once, but `KeepVisible` is on until the fade-out ends.
  expect([shown(contentOf('One')), viewOf('One').get(KeepVisible)?.on]).toEqual([false, true]);
  await run(0.3);
  expect([viewOf('One').get(KeepVisible)?.on, dark()]).toEqual([false, 0]);
});

test('the background keeps its brightness while one window replaces or covers another', async () => {
  const home = find('Canvas/Home');
  expect(home.opacity).toBe(255);
  set(Grows, true);
  await run(0.3);
  // Reference value for a single open window. `dark` multiplies the light that each backdrop lets
  // through, so two half-opaque backdrops would count as 0.75 and not as 1.
  const full = dark();
  expect(home.opacity).toBe(0);
  set(Fades, true);
  await run(0.05);
  expect(dark()).toBeCloseTo(full);
  await run(0.25);
  expect([contentOf('One').opacity, contentOf('Two').opacity]).toEqual([0, 255]);

  set(Fades, false);
  await run(0.3);
  expect([contentOf('One').opacity, dark()]).toEqual([255, full]);

  set(Grows, false);
  await run(1 / 60);
  set(Fades, true);
  // Twelve frames make 0.2 s, longer than either fade (0.16 s in, 0.14 s out), so the loop follows
  // the backdrops through the whole change.
  for (let i = 0; i < 12; i++) {
    await run(1 / 60);
    expect(dark()).toBeGreaterThan(0.9 * full);
  }
});

test('the background does not flicker when a new window replaces another one', async () => {
  set(Grows, true);
  await run(0.3);
  const full = dark();
  set(Grows, false);
  set(Fades, true);
  await run(0);
  frame();
  expect(dark()).toBeCloseTo(full);
});

test('a window that is covered by another one does not reappear when both close', async () => {
  // Opens `One` and then `Two`, and closes them in the same order. The last wait of 0.1 s is
  // shorter than the fade-out of 0.14 s, so the check falls while `Two` is still fading.
  for (const open of [true, false]) {
    set(Grows, open);
    await run(open ? 0.3 : 0);
    set(Fades, open);
    await run(open ? 0.3 : 0.1);
  }
  expect(contentOf('One').opacity).toBe(0);
});

test('a window fades in when its images have loaded, and takes touches shortly afterwards', async () => {
  const image = picture('ui/panel');
  let arrive = () => {};
  const loaded = new Promise<Picture>(done => {
    arrive = () => done(image);
  });
  vi.spyOn(image, 'load').mockReturnValue(loaded);
  const content = contentOf('One');
  set(Grows, true);
  await run(0.3);
  expect([content.opacity, dark()]).toEqual([0, 0]);
  // While the picture loads, nothing is visible or dimmed, yet the backdrop already catches
  // touches.
  expect(() => tap(`${content.path}/CloseBtn`)).toThrow('Mask takes the touch');
  arrive();
  await run(1 / 60);
  expect(content.opacity).toBeCloseTo(101, 0);
  await run(0.15);
  expect([content.opacity, dark()]).toEqual([255, expect.closeTo(0.7)]);
  const closeButton = point(`${content.path}/CloseBtn`);
  drag([closeButton]); // meant for what was visible before
  expect(shown(content)).toBe(true);
  // The first touch came about 0.17 s after the picture arrived and was ignored; after another 0.2
  // s the same touch closes the window.
  await run(0.2);
  drag([closeButton]);
  expect(shown(content)).toBe(false);
});

/*
 * Tests the reward pop-up in the opened hall, from the layout of its items to what happens when it
 * closes. Rewards enter through `IGainBus.ShowAfterClosePop`, and most tests then tap the button
 * or let time pass. They check which windows remain, because closing the reward can also close the
 * window that offered it and let a queued one open.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { popUp, reward, settlement } from '../../../tests/nodePaths';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { FinishPopupView, IGameingBus } from '../../table/round/interfaces';
import { IPopUpBus, ISoundBus } from '../../toolkit';
import { TaskPopView } from '../tasks/interfaces';
import { TurnTablePop } from '../wheel/interfaces';
import { IGainBus, RewardType } from './interfaces';

const view = 'HallCanvas-used/GainPopUp/View';
const tasks = popUp('TaskPopUp');
const { RedEnvelope, Lngots, CardRemember, CardHole } = RewardType;

const popUps = objectMgr.Single(IPopUpBus);
const gains = objectMgr.Single(IGainBus);
const guide = objectMgr.Single(IGuideModel);
const round = objectMgr.Single(IGameingBus);

/**
 * Reads the position and the label of each item that is now in the window.
 */
const won = () =>
  find(`${reward}/content`).children.map(item => [item.position.x, item.position.y, text(item.find('num')!)]);

beforeEach(openHall);

// The first ingot entry is removed before the layout is chosen. Cash with ingots is therefore
// placed as a single item, and ingots alone leave the window open but empty. In the third row only
// the first of two ingot entries goes, so the other appears as `3`, without a unit.
test.each([
  [
    [
      [RedEnvelope, 0.3],
      [Lngots, 100],
    ],
    [[0, -70, '0.3元']],
  ],
  [[[Lngots, 100]], []],
  [
    [
      [Lngots, 1],
      [CardHole, 2],
      [Lngots, 3],
    ],
    [
      [-150, 0, '2个'],
      [150, 0, '3'],
    ],
  ],
  [
    [
      [RedEnvelope, '1.50'],
      [CardRemember, 2],
      [CardHole, 3],
    ],
    [
      [0, 80, '1.50元'],
      [-150, -180, '2个'],
      [150, -180, '3个'],
    ],
  ],
  [
    [
      [RedEnvelope, 1],
      [RedEnvelope, 2],
      [RedEnvelope, 3],
      [RedEnvelope, 4],
    ],
    [
      [-150, 95, '1元'],
      [150, 95, '2元'],
      [-150, -180, '3元'],
      [150, -180, '4元'],
    ],
  ],
])('the rewards %j are shown as %j', async (items, places) => {
  // The second reward replaces the first one, whose image is still loading.
  gains.ShowAfterClosePop([{ rewardType: CardHole, rewardNum: 9 }], FinishPopupView);
  // `rewardNum` may be a number or a string. The string `1.50` keeps its trailing zero.
  gains.ShowAfterClosePop(
    items.map(([rewardType, rewardNum]) => ({ rewardType: Number(rewardType), rewardNum })),
    FinishPopupView,
  );
  await pass(0.1);
  expect([shown(view), won()]).toEqual([true, places]);
});

test('closing the reward pop-up also closes the window that offered the reward', async () => {
  const [sound, closed] = [vi.spyOn(objectMgr.Single(ISoundBus), 'Play'), vi.fn()];
  popUps.GetPopup(FinishPopupView)?.onClose.Add(closed);
  popUps.SetActive(FinishPopupView, true);
  // This window waits in the queue behind the settlement, so it shows when the next pop-up is
  // allowed to open.
  popUps.SetActive(TaskPopView, true);
  await pass(0.5);
  gains.ShowAfterClosePop([], FinishPopupView);
  await pass(0.5);
  expect([gains.getCloseWindowTypeName(), shown(settlement)]).toEqual(['FinishPopupView', true]);
  expect(sound).toHaveBeenCalledWith({ url: 'audios/core/huode' });
  tap(`${reward}/gainButton`);
  expect([gains.getCloseWindowTypeName(), shown(view), shown(settlement)]).toEqual(['', false, false]);
  // The queued window is still hidden after 1.4 seconds and visible at 1.6, so the settlement's
  // own delay is applied.
  await pass(1.4);
  expect(shown(tasks)).toBe(false);
  await pass(0.2);
  expect(shown(tasks)).toBe(true);

  // Had the second reward closed its window again, `closed` would have been called twice.
  gains.ShowAfterClosePop([], FinishPopupView); // this reward arrives after its window has closed
  await pass(0.5);
  tap(`${reward}/gainButton`);
  expect(closed).toHaveBeenCalledTimes(1);
});

// A callback passed to `ShowAfterClosePop` takes the place of closing the offering window, so the
// settlement stays visible.
test('the window that offered the reward can stay open when the reward pop-up closes', async () => {
  popUps.SetActive(FinishPopupView, true);
  const closed = vi.fn();
  gains.ShowAfterClosePop([], FinishPopupView, closed);
  await pass(0.5);
  tap(`${reward}/gainButton`);
  expect([closed.mock.calls.length, shown(settlement)]).toEqual([1, true]);
});

test('the reward pop-up stays open, except during a round', async () => {
  const closed = vi.fn();
  gains.ShowAfterClosePop([], FinishPopupView);
  await pass(5);
  expect(shown(view)).toBe(true);
  // Five seconds outside a round did not close the pop-up. During the round, 2 seconds pass before
  // a new reward arrives. The pop-up is still open 2.9 seconds after that and closed at 3.1, so
  // the count began again.
  round.Run();
  await pass(2);
  gains.ShowAfterClosePop([], FinishPopupView, closed); // another reward restarts the countdown
  await pass(2.9);
  expect([shown(view), closed.mock.calls.length]).toEqual([true, 0]);
  await pass(0.2);
  expect([shown(view), closed.mock.calls.length]).toEqual([false, 1]);
  round.Stop();
});

// The suppressed reward must leave nothing behind. When the next reward closes, it acts on the
// wheel, which offered it, and the settlement stays open.
test('if the guide suppresses the pop-up for one reward, the pop-up still opens for the next', async () => {
  popUps.SetActive(FinishPopupView, true);
  guide.isShowGainView = false;
  gains.ShowAfterClosePop([], FinishPopupView);
  guide.isShowGainView = true;
  await pass(0.5);
  expect([shown(view), shown(settlement)]).toEqual([false, true]);
  gains.ShowAfterClosePop([], TurnTablePop);
  await pass(0.5);
  tap(`${reward}/gainButton`);
  expect(shown(settlement)).toBe(true);
});

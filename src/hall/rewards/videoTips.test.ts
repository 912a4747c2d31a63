/*
 * Checks which toast appears before a video for different balances and open windows. Opening the
 * windows makes the hall choose a tip, and the two `IBeforeAdShow` calls then try to show it. The
 * toast call is spied on, so the exact markup can be compared.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openHall } from '../../../tests/client';
import { objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { ISdkLogin } from '../../host';
import { FinishPopupView } from '../../table/round/interfaces';
import { IPopUpBus } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { TaskPopView } from '../tasks/interfaces';
import { TurnTablePop } from '../wheel/interfaces';
import { WinRepeatedlyPopView } from '../winStreak/interfaces';
import { IBeforeAdShow } from './interfaces';

const popUps = objectMgr.Single(IPopUpBus);
const guide = objectMgr.Single(IGuideModel);

const missing = (amount: string) =>
  `<font color="#ffffff">再赚</font><font color="#d5784f">${amount}</font><font color="#ffffff">元</font>` +
  '<font color="#ffffff"><br/>可提现</font><font color="#d5784f">888</font><font color="#ffffff">元</font>';

beforeEach(openHall);

// A balance of exactly 888 counts as reached, and an unknown balance also gives the window's own
// text. The wheel keeps its text even at 0. In the last row the task window wins over the wheel.
test.each([
  [12.5, [FinishPopupView], missing('875.50')],
  [888, [FinishPopupView], '看完视频，奖励翻倍'],
  [undefined, [WinRepeatedlyPopView], '看完视频领红包'],
  [0, [TurnTablePop], '看完视频抽大奖'],
  [900, [TaskPopView, TurnTablePop], '看完视频领任务奖励'],
])('a player with %s yuan sees the tip for that balance before a video', async (cash, windows, tip) => {
  const toast = vi.spyOn(objectMgr.Single(ISdkLogin), 'ShowForceToast');
  objectMgr.Single(ILobby).cash = cash;
  // Opening and closing the task window first proves that a closed window no longer affects the
  // choice.
  popUps.SetActiveImmediately(TaskPopView, true);
  popUps.SetActiveImmediately(TaskPopView, false);
  for (const window of windows) popUps.SetActiveImmediately(window, true);
  objectMgr.Single(IBeforeAdShow).BeforeClickShow();
  // With toasts turned off by the guide, the forced path must stay silent, so exactly one call is
  // expected.
  guide.isShowToast = false;
  objectMgr.Single(IBeforeAdShow).BeforeForceShow();
  guide.isShowToast = true;
  expect(toast.mock.calls).toEqual([[tip]]);
  toast.mockRestore();
});

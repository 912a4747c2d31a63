/*
 * Checks that closing the last window starts one new round after a pause of two seconds.
 */
import { expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../../tests/client';
import { objectMgr } from '../../../framework';
import { FinishPopupView, IStartGameTri } from '../../../table/round/interfaces';
import { IPopUpBus } from '../../../toolkit';
import { GainPopView } from '../interfaces';
import { IAutoStartGame } from './interfaces';

test('the next round starts automatically after the player has closed the settlement window', async () => {
  await openHall();
  const popUps = objectMgr.Single(IPopUpBus);
  // Records the start without running it.
  const start = vi.spyOn(objectMgr.Single(IStartGameTri), 'Run').mockReturnValue();
  const auto = objectMgr.Single(IAutoStartGame);
  auto.addEvent();
  // A repeated call must have no effect, since the handlers are already registered.
  auto.addEvent();
  popUps.SetActiveImmediately(FinishPopupView, true);
  popUps.SetActiveImmediately(GainPopView, true);
  popUps.SetActiveImmediately(GainPopView, false);
  await pass(1.5);
  // The reward window closed 1.5 seconds ago and its timer is still running. This close restarts
  // the wait, so nothing may start after 1.9 seconds, but must after 2.1.
  popUps.SetActiveImmediately(FinishPopupView, false);
  await pass(1.9);
  expect(start).not.toHaveBeenCalled();
  await pass(0.2);
  expect(start.mock.calls).toEqual([[false]]);
});

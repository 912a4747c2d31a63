/*
 * Plays one scenario on the bus that decides who controls a seat, and reads two results after each
 * step: the child of the SystemOperation panel that shows, and whether the player may act. The
 * steps share singletons, so each one starts from the state that the step before it left.
 */
import { beforeEach, expect, test } from 'vitest';
import { openTable, pass, Send, showing } from '../../../tests/client';
import { panels } from '../../../tests/nodePaths';
import { tap } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ITrustReq } from '../messages/interfaces';
import { ISystemOpBus, ISystemOpState, IUserOperationBus, WhoPlays } from './interfaces';

const user = objectMgr.Single(IUserOperationBus);
const state = objectMgr.Single(ISystemOpState);

beforeEach(openTable);

test('the player can take back control from the server', async () => {
  const system = objectMgr.Single(ISystemOpBus);
  const answers = () => showing(`${panels}/SystemOperation`);
  user.MasterState(0);
  system.UserOp();
  expect([answers(), state.canOperated()]).toEqual([['UserOp'], true]);
  // Seat 1 is not the player's own seat, so the bus drops this message and both results stay the
  // same.
  system.Process({ id: 1, state: WhoPlays.Server });
  expect([answers(), state.canOperated()]).toEqual([['UserOp'], true]);
  system.Process({ id: 0, state: WhoPlays.Server });
  expect([answers(), state.canOperated()]).toEqual([['CancelAuto'], false]);
  await pass(0.05);
  expect(() => tap(`${panels}/UserOperation/MasterOperations/View/MasterOperation/Button`)).toThrow();
  tap(`${panels}/SystemOperation/CancelAuto/cancel`);
  expect(Send.mock.calls).toEqual([[ITrustReq]]);
  // Set before Clear to prove that the bus resets isTrust but leaves isAutoOut, which keeps
  // canOperated false.
  state.isAutoOut = true;
  system.Clear();
  expect([answers(), state.isTrust, state.canOperated()]).toEqual([[], false, false]);
  expect(showing(`${panels}/UserOperation`)).toEqual([]);
});

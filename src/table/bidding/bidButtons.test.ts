/*
 * Checks the bid buttons from the tap to the request, and their appearance after the deal. The
 * first test feeds the highest bid straight into `IMasterOperationViewBus`, so no server notice is
 * needed to enable or disable a button. The second one follows the scale of the buttons while time
 * passes.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { openTable, pass, Send } from '../../../tests/client';
import { panels, seats } from '../../../tests/nodePaths';
import { Button } from '../../engine';
import { find, shown, tap } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ICardsBus, IOwnCardsViewAnimBus } from '../cards/interfaces';
import { ICallScoreReq } from '../messages/interfaces';
import { GameState } from '../round/interfaces';
import { IUserOperationBus } from '../turns/interfaces';
import { CallScoreErrorDealer } from './bids';
import { IMasterOperationViewBus } from './interfaces';

const user = objectMgr.Single(IUserOperationBus);

beforeEach(openTable);

test('a bid must be higher than the previous one', async () => {
  const buttons = ['', '-001', '-002'].map(
    end => `${panels}/UserOperation/MasterOperations/View/MasterOperation${end}/Button`,
  );
  user.MasterState(0);
  await pass(0.05);
  const open = [0, 1, 2, 3].map(value => {
    objectMgr.Single(IMasterOperationViewBus).Process({ score: { value } });
    return buttons.map(button => find(button).get(Button)?.interactable);
  });
  // One line for each highest bid from 0 to 3, one column for each of the bids 0, 1 and 2. With a
  // highest bid of 1, only passing and 2 remain. Passing is possible in every line.
  expect(open).toEqual([
    [true, true, true],
    [true, false, true],
    [true, false, false],
    [true, false, false],
  ]);
  // The loop above ended with a highest bid of 3, so the button for 2 is still disabled here.
  tap(buttons[2]!);
  expect(Send).not.toHaveBeenCalled();
  objectMgr.Single(IMasterOperationViewBus).Process({ score: { value: 1 } });
  tap(buttons[2]!);
  expect(Send.mock.calls).toEqual([[ICallScoreReq, { score: 2 }]]);
  expect(shown(buttons[0]!)).toBe(false);

  // Rejecting the bid logs an error, which is silenced for this one call. The error code 1 brings
  // the buttons back, so the next tap can send a pass.
  vi.spyOn(console, 'error').mockReturnValueOnce();
  new CallScoreErrorDealer().Deal(undefined!, { errcode: 1 });
  tap(buttons[0]!);
  expect(Send).toHaveBeenLastCalledWith(ICallScoreReq, { score: 0 });
});

test('the bid buttons appear when the last card is dealt', async () => {
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Bidding);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards('22AKKQJT998766543') });
  objectMgr.Single(IUserOperationBus).MasterState(0);
  const calls = `${seats[0]}/UserOperationView/View/UserOperation/MasterOperations/View`;
  const buttons = find(calls).children.map(call => call.find('Button')!);
  await pass(0.4);
  // The buttons are already active at this time but have no width yet. They reach full size during
  // the next 0.4 seconds.
  expect(buttons.map(button => [button.shown, button.scale.x])).toEqual(Array(3).fill([true, 0]));
  await pass(0.4);
  expect(buttons.map(button => button.scale.x)).toEqual([1, 1, 1]);
});

/*
 * Opens the red packet in the running hall, taps it twice and checks the claim that reaches the
 * test server, then follows the window until it closes.
 */
import { expect, test, vi } from 'vitest';
import { asked, enterHall, pass, server } from '../../../tests/world';
import { ToBytes } from '../../connection';
import { shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { proto } from '../../protocol';
import { IPopUpBus } from '../../toolkit';
import { GuideRedPacketPopUp } from './interfaces';

test('a double tap on the red packet for new players claims it only once', async () => {
  await enterHall();
  const view = 'HallCanvas-used/guideRedPacketPopUp/View';
  const packet = `${view}/Anim/Node/guideRedPacket`;
  Object.assign(objectMgr.Single(IGuideModel), { max_cash: 66, ad_type: 7 });
  vi.spyOn(console, 'error').mockReturnValue(); // hides the errors that the client logs for rejected claims
  // The second pass opens the same window again, which must allow a new claim although the first
  // one was used up.
  for (const wait of [0.3, 2]) {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(GuideRedPacketPopUp, true);
    // Drops earlier requests, so that the check below counts only the claims of this pass.
    server.frames.length = 0;
    await pass(wait);
    expect(shown(`${packet}/state0/Holder/Front`)).toBe(true); // a packet, not coins
    tap(`${packet}/getRewardBtn`);
    tap(`${packet}/getRewardBtn`);
    await pass(1.6);
    // The list has one entry and its length must match, so a second claim would fail here.
    expect(asked(proto.ReqAuxiliaryReward)).toMatchObject([{ auxiliary_type: 8, ad_type: ToBytes('7') }]);
    expect([shown(view), text(`${packet}/numLabel`), shown(`${packet}/numLabel`)]).toEqual([
      true,
      '66',
      true,
    ]);
    // The window is still open 1.6 seconds after the taps and closed after 1.8.
    await pass(0.2);
    expect(shown(view)).toBe(false);
  }
});

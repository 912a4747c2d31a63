/*
 * Plays through a login, a visit to the wheel, a round and a withdrawal, and compares what the
 * host application receives at each stage. `events` empties the host's list, so each comparison
 * sees only what happened since the one before. The order of the events is checked as well, and an
 * extra event makes the test fail.
 */
import { expect, test } from 'vitest';
import { home, popUp } from '../../../tests/nodePaths';
import { enterByWechat, host } from '../../../tests/phone';
import { leave, playOn, start } from '../../../tests/player';
import { deal } from '../../../tests/serverCards';
import { pass, server } from '../../../tests/world';
import { find, tap } from '../../engine/drive';
import { NetMgr } from '../../framework';
import { AdEventKey } from '../rewards/videoButton';
import { IRecordExtractReq } from '../withdrawal/interfaces';

const wheel = popUp('Turntable');

/** Returns the events that the host application has received since the last call. */
const events = () =>
  host.events.splice(0).map(({ eventName, param }) => {
    // A parameter comes either as a name and a value or as a plain object. For example,
    // `paramName` 'code' with `paramValue` '0' becomes { code: '0' }. All parameters are then
    // merged into one object, which is empty for an event without parameters.
    const values = param?.map(each => ('paramName' in each ? { [each.paramName]: each.paramValue } : each));
    return [eventName, Object.assign({}, ...(values ?? []))];
  });

test('analytics events are sent for the login, an opened window, a round and a withdrawal', async () => {
  const [own, next, previous, bottom] = deal('22', '34', '56', 'AAK');
  server.set({ seat: 0, firstBidder: 0, deal: { hands: [own, next, previous], bottom } });
  await enterByWechat();
  // The events contain the id as a string.
  const user_id = `${server.accounts[0]!.user_id}`;
  expect(events()).toEqual([
    ['b_show_login_dialog', {}],
    ['b_click_login_dialog', {}],
    ['start_registration', {}],
    ['b_login_success', {}],
    ['complete_registration', { user_id, code: '0' }],
    ['user_balance', { coin_balance: '100.5', user_id }],
  ]);
  // If the call is missing, `player` is undefined and `JSON.parse` throws, which fails the test.
  const player = host.calls.find(({ method }) => method === 'setUserInfo')?.args[0];
  expect(JSON.parse(`${player}`)).toEqual({
    user_id,
    gender: '1',
    create_time: expect.stringMatching(/^\d{4}-/),
  });

  tap(`${home}/lotteryBtn`);
  // The window stays open for 2 seconds, which is reported below as a duration of '2000'
  // milliseconds.
  await pass(2);
  tap(`${wheel}/Anim/CloseBtn`);
  const page = { act_page: 'popup_TurnTablePop' };
  expect(events()).toEqual([
    ['u_click_game_btn', { btn_name: 'button_lotteryBtn' }],
    ['b_entry_game_page', page],
    ['b_leave_game_page', { ...page, duration: '2000' }],
  ]);

  await pass(0.1);
  await start();
  await playOn();
  await leave();
  // The id of the table serves as the level id, both at the start of the round and in its result.
  const level_id = 'T100001';
  const table = { act_page: 'game_stage_2' };
  const result = { act_page: 'popup_FinishPopupView' };
  expect(events()).toEqual([
    ['b_start_game', {}],
    ['b_leave_game_page', { ...table, duration: '0' }],
    ['b_entry_game_page', table],
    ['game_level', { level: '-1', level_id }],
    ['enter_game', {}],
    ['b_entry_game_page', { act_page: 'FinishPopupView_win' }],
    ['success_level', { level_id }],
    ['b_entry_game_page', result],
    ['b_leave_game_page', { ...result, duration: expect.stringMatching(/^\d+$/) }],
    ['user_balance', { coin_balance: expect.any(String), user_id }],
  ]);

  const videoButtons = find('GameCanvas_used').getAllBelow(AdEventKey);
  expect(videoButtons.map(({ key }) => key)).toEqual([
    'video_finish_win',
    'video_finish_loss',
    'video_turntable',
    'video_task',
    'video_match',
  ]);

  // The request is sent directly, without the withdrawal window. The test checks only the types of
  // the returned code and message, not their values.
  NetMgr.GetNet()!.Send(IRecordExtractReq, { extract_id: '9', extract_type: 'cash' });
  await pass(0.1);
  expect(events()).toEqual([
    ['cash_out', { amount: '', code: expect.any(Number), message: expect.any(String) }],
    ['user_balance', { coin_balance: expect.any(String), user_id }],
  ]);
});

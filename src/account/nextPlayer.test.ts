/*
 * Plays three logins in one run of the game and checks that each new player starts without the
 * data of the one before. The first player enters the hall and selects a tier, the second fills in
 * the identity form but loses the connection, and the third completes it. The checks then cover
 * the form, the amounts, the level and the selected tier. Answers are scripted before the step
 * that triggers their request.
 */
import { expect, test, vi } from 'vitest';
import { home } from '../../tests/nodePaths';
import { enterByWechat, host } from '../../tests/phone';
import { asked, isInMainScene, pass, server, until } from '../../tests/world';
import { EditBox, Toggle } from '../engine';
import { find, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { IUserLvInfo } from '../hall/lobby/interfaces';
import { proto } from '../protocol';
import { IToastBus } from '../toolkit';

const panel = 'Canvas/LoginPanel';
const form = 'Canvas/AuthPopUp/PopUpView/View/Anim/Node/authView';
const money = 'GameCanvas_used/View/UI/MoneyView';
const page = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';
const withdraw = `${page}/Node/ExtractViewNew/extractScrollView/view/content/ExtractButton`;

/** Ends the login of the current player, and logs in with another WeChat account. */
async function changePlayer(code: string): Promise<void> {
  // The automatic login has to be refused before the connection is cut; otherwise the game could
  // log the old player in again instead of showing the login panel.
  server.answer(proto.AckAutoLogin, { json: '{"code":12003}' });
  server.cut();
  await until(`${panel}/wxLogin`);
  host.script.code = code;
  // The second panel may still be open from an earlier login. Tapping the toggle again would then
  // withdraw the agreement, so both taps are skipped.
  if (!shown(`${panel}/LoginPanel2`)) {
    tap(`${panel}/wxLogin`);
    tap(`${panel}/LoginPanel2/readAndAgree/Toggle`);
  }
  tap(`${panel}/LoginPanel2/loginBtn`);
}

/**
 * Expects an empty form: the tap on the toggle would untick a box that is already ticked.
 */
async function fillIn(): Promise<void> {
  find(`${form}/Name/nameEditBox`).get(EditBox)!.text = '王小二';
  find(`${form}/Number/numEditBox`).get(EditBox)!.text = '11010520000229003X';
  tap(`${form}/checkToggle`);
  // The submit button is enabled in `update`, so it needs a frame after the input.
  await pass(0.05);
}

test('nothing of the previous player remains when another one logs in', async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show');
  await enterByWechat();
  // The last check of this test relies on this selection.
  tap(`${money}/OpenExtraBtn/Button`); // selects a tier
  await until(page);
  expect([text(`${home}/GoldView/goldTxt`), text(`${money}/txt`)]).toEqual(['300', '100.50元']);

  // Both identity answers are needed twice, for the second and for the third player.
  server.answer(proto.AckConfmeConfig, { data: { ysdk_flag: true } }, 2);
  server.answer(proto.AckNeedIdentity, { data: { need_verify: 1 } }, 2);
  await changePlayer('second');
  await until(form);
  await fillIn();
  await changePlayer('third');
  await until(form);
  const boxes = find(form).getAllBelow(EditBox);
  // The second player's name, number and tick must be gone, which `onEnable` of the form takes
  // care of.
  expect([boxes.map(box => box.text), find(form).getAllBelow(Toggle)[0]?.checked]).toEqual([['', ''], false]);

  await fillIn();
  // One answer for each of the two taps below: the first succeeds and closes the form, the second
  // fails and must not be shown.
  server.answer(proto.AckVerifyIdentity, {});
  server.answer(proto.AckVerifyIdentity, { json: '{"code":1}' });
  // This server leaves out all values that are 0.
  const data = { user_info: { wechat_nick_name: '新人', level: 1 }, navigation_info: {} };
  server.answer(proto.AckGetUserInfo, { data });
  server.answer(proto.AckExtractTarget, 'drop', 3);
  tap(`${form}/commitButton`);
  tap(`${form}/commitButton`);
  await until(isInMainScene);
  await pass(1.1);
  expect(toast.mock.lastCall).toEqual(['实名认证成功']);
  // The answer contains no amounts, so 300 and 100.50 must fall back to zero instead of staying on
  // screen.
  expect([text(`${home}/GoldView/goldTxt`), text(`${money}/txt`)]).toEqual(['0', '0.00元']);
  expect(objectMgr.Single(IUserLvInfo)).toEqual({ level: 1 });

  server.answer(proto.AckExtractDashboard, { json: '{"code":1}' });
  tap(`${money}/OpenExtraBtn/Button`);
  await pass(1);
  tap(withdraw);
  // The dashboard failed for the third player, so a request here could only come from the tier
  // that the first one selected.
  expect(asked(proto.ReqRecordExtract)).toEqual([]);
});

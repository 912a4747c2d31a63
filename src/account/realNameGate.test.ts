/*
 * Follows a player who must verify his identity through the form: incomplete input, a refusal by
 * the server, then success and the change to the main scene. Unlike the request counts, the toasts
 * show what the player is told at each step. The server's answers and the privacy consent are set
 * before the game opens, because they decide whether the form appears.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { asked, open, pass, server, until } from '../../tests/world';
import { EditBox, prefab, stage, store } from '../engine';
import { find, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { proto } from '../protocol';
import { scenes } from '../scenes';
import { IToastBus } from '../toolkit';

const form = 'Canvas/AuthPopUp/PopUpView/View/Anim/Node/authView';

beforeAll(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  store.set('agreePrivaty', 'true');
  server.answer(proto.AckConfmeConfig, { data: { ysdk_flag: true } });
  server.answer(proto.AckNeedIdentity, { data: { need_verify: 1 } });
  await open({ ...scenes, main: prefab({}) });
});

test('a player who has to verify their identity enters the hall only after the verification', async () => {
  const type = async (field: string, words: string) => {
    find(`${form}/${field}`).get(EditBox)!.text = words;
    await pass(0.05);
    tap(`${form}/commitButton`);
  };
  // The spy still calls the real `Show`, so the toasts work as usual.
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show');
  await until(form);
  // An empty name box shows its placeholder.
  expect(text(`${form}/Name/nameEditBox/Text`)).toBe('姓名');
  // This tap has no effect, since the toggle and the number are still missing.
  await type('Name/nameEditBox', '王小二');
  tap(`${form}/checkToggle`);
  await type('Number/numEditBox', '11010520000229003');
  server.answer(proto.AckVerifyIdentity, { json: '{"code":1}' });
  await type('Number/numEditBox', '11010520000229003x');
  await pass(1);
  expect(asked(proto.ReqVerifyIdentity)).toHaveLength(1);
  // After the refusal the player stays in the loading scene with the form open, and can try again
  // without typing anything anew.
  expect([stage.sceneName, shown(form)]).toEqual(['loadingScene', true]);
  expect(toast).toHaveBeenLastCalledWith('实名认证失败，请重新输入');

  // The first answer closes the form. The second finds it closed, and the dealer in
  // `realNameForm.ts` returns early, so no further toast appears.
  tap(`${form}/commitButton`);
  tap(`${form}/commitButton`);
  await until(() => stage.sceneName === 'main');
  expect(toast).toHaveBeenLastCalledWith('实名认证成功');
  await pass(1);
  // One refused attempt and two taps make three requests, yet the hall is entered once, with a
  // single request for the user info.
  expect(asked(proto.ReqVerifyIdentity)).toHaveLength(3);
  expect(asked(proto.ReqGetUserInfo)).toHaveLength(1);
});

/*
 * Checks the way of a player from the identity form into the hall, and what the hall takes over
 * from different user info answers. Both tests share one running game, opened in `beforeAll`, and
 * therefore the count of requests and the state of the models. The second test sets its starting
 * values itself for this reason.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { asked, open, pass, server, until } from '../../tests/world';
import { EditBox, prefab, stage, store } from '../engine';
import { find, shown, tap } from '../engine/drive';
import { NetMgr, objectMgr } from '../framework';
import { ILobby, IUserLvInfo, IViewVaryModel } from '../hall/lobby/interfaces';
import { proto } from '../protocol';
import { scenes } from '../scenes';
import { IUserInfoProto } from './interfaces';

const form = 'Canvas/AuthPopUp/PopUpView/View/Anim/Node/authView';

beforeAll(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  store.set('agreePrivaty', 'true');
  // These answers make the form appear, so they have to be in place before the game opens.
  server.answer(proto.AckConfmeConfig, { data: { ysdk_flag: true } });
  server.answer(proto.AckNeedIdentity, { data: { need_verify: 1 } });
  // An empty main scene is enough, since only its name is checked.
  await open({ ...scenes, main: prefab({}) });
});

test('who has to say his name gets into the hall when he has', async () => {
  const type = async (field: string, text: string) => {
    find(`${form}/${field}`).get(EditBox)!.text = text;
    // Gives the form a frame to enable or disable the button before the tap.
    await pass(0.05);
    tap(`${form}/commitButton`);
  };
  await until(form);
  await type('Name/nameEditBox', '王小二');
  tap(`${form}/checkToggle`);
  // This number has 17 characters, so the button stays disabled and the tap sends nothing.
  await type('Number/numEditBox', '11010520000229003');
  server.answer(proto.AckVerifyIdentity, { json: '{"code":1}' });
  // Complete with its check character: the weighted sum is 134, 134 % 11 is 2, and position 2 of
  // '10X98765432' is X. Lower case is accepted.
  await type('Number/numEditBox', '11010520000229003x');
  await pass(1);
  // Three taps so far, but only the last one found a valid form.
  expect(asked(proto.ReqVerifyIdentity)).toHaveLength(1);
  expect([stage.sceneName, shown(form)]).toEqual(['loadingScene', true]);

  tap(`${form}/commitButton`);
  tap(`${form}/commitButton`);
  await until(() => stage.sceneName === 'main');
  await pass(1);
  // One refused request plus one for each of the two quick taps. The user info is still requested
  // just once, so the second answer does not start another entry.
  expect(asked(proto.ReqVerifyIdentity)).toHaveLength(3);
  expect(asked(proto.ReqGetUserInfo)).toHaveLength(1);
});

// The first three answers must change nothing, not even when a refusal contains a level, here 9.
// In the last one each field is judged by itself: level 0 is ignored and 3 stays, pattern 2
// becomes 1, and the number 5 becomes the name '5'.
test.each([
  ['a refusal', '{"code":12003,"data":{"user_info":{"level":9}}}', [3, 0, 'A']],
  ['no JSON', 'oops', [3, 0, 'A']],
  ['no player', '{"code":0,"data":{}}', [3, 0, 'A']],
  [
    'half a player',
    '{"code":0,"data":{"user_info":{"wechat_nick_name":5,"level":0,"is_new_pattern":2},"navigation_info":null}}',
    [3, 1, '5'],
  ],
])('what the hall knows of the player after %s', async (_, json, expected) => {
  const level = objectMgr.Single(IUserLvInfo);
  const look = objectMgr.Single(IViewVaryModel);
  const lobby = objectMgr.Single(ILobby);
  // Each case starts from the same values, whatever the case before has left behind.
  [level.level, look.is_new_pattern, lobby.nickName] = [3, 0, 'A'];
  server.answer(proto.AckGetUserInfo, { json });
  NetMgr.GetNet()?.Send(IUserInfoProto);
  await pass(0.1);
  expect([level.level, look.is_new_pattern, lobby.nickName]).toEqual(expected);
});

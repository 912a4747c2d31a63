import { beforeAll, expect, test, vi } from 'vitest';
import { open, pass, server, until } from '../../tests/world';
import { part, prefab, ref, stage, store, use } from '../engine';
import { shown } from '../engine/drive';
import { NetMgr, objectMgr } from '../framework';
import { ILobby, IUserLvInfo, IViewVaryModel } from '../hall/services/interfaces';
import { scenes } from '../scenes';
import { ActivableView } from '../toolkit';
import { AuthVerifyIdentity, IUserInfoProto } from './interfaces';
import { AuthPopView } from './realName';

const form = prefab({
  name: 'AuthPopUp',
  with: [part(ActivableView, { viewNode: ref('View') }), part(AuthPopView)],
  kids: [{ name: 'View', active: false }],
});

beforeAll(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  store.set('agreePrivaty', 'true');
  server.answer(0x020041, { data: { ysdk_flag: true } });
  server.answer(0x020040, { data: { need_verify: 1 } });
  await open({
    ...scenes,
    loadingScene: prefab(use(scenes.loadingScene!, { kids: [form] })),
    main: prefab({}),
  });
});

test('who has to say his name gets into the hall when he has', async () => {
  await until('AuthPopUp/View');
  const say = (name: string) =>
    NetMgr.GetNet()?.Send(AuthVerifyIdentity, { name, id_number: '1'.repeat(18) });
  say('');
  await pass(1);
  expect([stage.sceneName, shown('AuthPopUp/View')]).toEqual(['loadingScene', true]);
  say('王小二');
  say('王小二');
  await until(() => stage.sceneName === 'main');
  await pass(1);
  expect(server.frames.filter(({ code }) => code === 0x020023)).toHaveLength(1);
});

test.each([
  ['a refusal', '{"code":12003,"data":{"user_info":{"level":9}}}', [3, 0, 'A']],
  ['no JSON', 'oops', [3, 0, 'A']],
  ['no player', '{"code":0,"data":{}}', [3, 0, 'A']],
  [
    'half a player',
    '{"code":0,"data":{"user_info":{"wechat_nick_name":"B","level":0,"is_new_pattern":2}}}',
    [3, 1, 'B'],
  ],
])('what the hall knows of the player after %s', async (_, json, expected) => {
  const level = objectMgr.Single(IUserLvInfo);
  const look = objectMgr.Single(IViewVaryModel);
  const lobby = objectMgr.Single(ILobby);
  [level.level, look.is_new_pattern, lobby.nickName] = [3, 0, 'A'];
  server.answer(0x020023, { json });
  NetMgr.GetNet()?.Send(IUserInfoProto);
  await pass(0.1);
  expect([level.level, look.is_new_pattern, lobby.nickName]).toEqual(expected);
});

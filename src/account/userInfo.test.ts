import { beforeAll, expect, test, vi } from 'vitest';
import { enterHall, pass, server } from '../../tests/world';
import { prefab } from '../engine';
import { NetMgr, objectMgr } from '../framework';
import { ILobby, IUserLvInfo, IViewVaryModel } from '../hall/lobby/interfaces';
import { proto } from '../protocol';
import { scenes } from '../scenes';
import { IUserInfoProto } from './interfaces';

beforeAll(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await enterHall({ ...scenes, main: prefab({}) });
});

test.each([
  ['an error code', '{"code":12003,"data":{"user_info":{"level":9}}}', [3, 0, 'A']],
  ['invalid JSON', 'oops', [3, 0, 'A']],
  ['a reply without a player', '{"code":0,"data":{}}', [3, 0, 'A']],
  [
    'an incomplete reply',
    '{"code":0,"data":{"user_info":{"wechat_nick_name":5,"level":0,"is_new_pattern":2},"navigation_info":null}}',
    [3, 1, '5'],
  ],
])('player information in the hall after %s', async (_, json, expected) => {
  const level = objectMgr.Single(IUserLvInfo);
  const variant = objectMgr.Single(IViewVaryModel);
  const lobby = objectMgr.Single(ILobby);
  [level.level, variant.is_new_pattern, lobby.nickName] = [3, 0, 'A'];
  server.answer(proto.AckGetUserInfo, { json });
  NetMgr.GetNet()?.Send(IUserInfoProto);
  await pass(0.1);
  expect([level.level, variant.is_new_pattern, lobby.nickName]).toEqual(expected);
});

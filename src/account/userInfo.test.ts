import { beforeAll, expect, test, vi } from 'vitest';
import { account, asked, enterHall, pass, server } from '../../tests/world';
import { prefab } from '../engine';
import { NetMgr, objectMgr } from '../framework';
import { ILobby, ILobbyBus, IUserLvInfo, IViewVaryModel } from '../hall/lobby/interfaces';
import { ITurnTableModel } from '../hall/wheel/interfaces';
import { proto } from '../protocol';
import { scenes } from '../scenes';
import { IUserInfoProto } from './interfaces';

beforeAll(async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await enterHall({ ...scenes, main: prefab({}) });
});

const known = { level: 3, pattern: 0, name: 'A', cash: 1.5, missing: 2, spins: 1 };

test.each([
  ['a reply with an error code', '{"code":12003,"data":{"user_info":{"level":9}}}', {}],
  ['a reply with invalid JSON', 'oops', {}],
  ['a reply without a player', '{"code":0,"data":{}}', {}],
  [
    'an incomplete reply',
    '{"code":0,"data":{"user_info":{"wechat_nick_name":5,"level":0,"is_new_pattern":2},"navigation_info":{"turntable":{}}}}',
    { pattern: 1, name: '5' },
  ],
  [
    'a reply with numbers as strings',
    '{"code":"0","data":{"user_info":{"wechat_nick_name":"B","level":"4","cash_balance":"12.50","is_new_pattern":"2"},"navigation_info":{"turntable":{"surplus_num":"1"}}}}',
    { level: 4, name: 'B', cash: 12.5, missing: 1, spins: 0 },
  ],
])('the hall shows the correct player data after %s', async (_, json, changes) => {
  const level = objectMgr.Single(IUserLvInfo);
  const variant = objectMgr.Single(IViewVaryModel);
  const lobby = objectMgr.Single(ILobby);
  const wheel = objectMgr.Single(ITurnTableModel);
  [level.level, variant.is_new_pattern, lobby.nickName] = [known.level, known.pattern, known.name];
  [lobby.cash, wheel.surplusNum] = [known.cash, known.missing];
  wheel.available_quantity = known.spins;
  server.answer(proto.AckGetUserInfo, { json });
  NetMgr.GetNet()?.Send(IUserInfoProto);
  await pass(0.1);
  expect({
    level: level.level,
    pattern: variant.is_new_pattern,
    name: lobby.nickName,
    cash: lobby.cash,
    missing: wheel.surplusNum,
    spins: wheel.available_quantity,
  }).toEqual({ ...known, ...changes });
});

test('after an unusable reply, the client requests the player data again', async () => {
  server.answer(proto.AckGetUserInfo, { json: 'oops' });
  const home = vi.spyOn(objectMgr.Single(ILobbyBus), 'Process');
  const requests = asked(proto.ReqGetUserInfo).length;
  const level = objectMgr.Single(IUserLvInfo);
  level.level_percentage = '80%';
  NetMgr.GetNet()?.Send(IUserInfoProto);
  await pass(2.1);
  expect(level.level_percentage).toBe('0%');
  expect(asked(proto.ReqGetUserInfo)).toHaveLength(requests + 2);
  const cash = account().cash / 100;
  expect(objectMgr.Single(ILobby).cash).toBe(cash);
  expect(home.mock.lastCall).toMatchObject([{ cash, userLv: 3 }]);
});

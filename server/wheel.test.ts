import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';

const { Turntable } = proto.AuxiliaryType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('every third round earns one spin of the wheel', () => {
  const { account, get, claim } = logIn();
  const spins = () => get(proto.ReqGetUserInfo).navigation_info.turntable;
  const { ad_type } = get(proto.ReqTurntableInfo);
  account.wheel.win_id = '4';
  expect(claim(Turntable, ad_type, '4')).toEqual({ code: 1, message: '抽奖次数不足' });
  const settlements = [-1, -1, -1].map(gain => recordRound(account, gain));
  expect(settlements.map(data => 'auxiliary_Info' in data && data.auxiliary_Info)).toEqual([
    {},
    {},
    { table_info: {} },
  ]);
  expect(spins()).toEqual({ need_num: 3, surplus_num: 0, available_quantity: 1 });
  expect(get(proto.ReqTurntableInfo)).toMatchObject({ ad_type, win_id: '4' });
  expect(claim(Turntable, ad_type, '3').code).toBe(1);
  expect(claim(Turntable, ad_type, '4').data).toEqual({
    turntable_reward: { reward_type: 1, reward_num: 1 },
  });
  expect(account.cash).toBe(10150);
  expect(claim(Turntable, ad_type, '4').code).toBe(1);
  expect(spins()).toEqual({ need_num: 3, surplus_num: 3, available_quantity: 0 });
});

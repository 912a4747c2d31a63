import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/serverPlayer';
import { settlement } from './settlementWindow';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('every third round brings a draw, whose prize is paid once', () => {
  const { account, get, claim } = logIn();
  const draws = () => get(proto.ReqGetUserInfo).navigation_info.turntable;
  const { ad_type } = get(proto.ReqTurntableInfo);
  account.wheel.win_id = '4';
  expect(claim(4, ad_type, '4')).toEqual({ code: 1, message: '抽奖次数不足' });
  const extras = [-1, -1, -1].map(gain => settlement(account, gain));
  expect(extras.map(extra => 'auxiliary_Info' in extra && extra.auxiliary_Info)).toEqual([
    {},
    {},
    { table_info: {} },
  ]);
  expect(draws()).toEqual({ need_num: 3, surplus_num: 0, available_quantity: 1 });
  expect(get(proto.ReqTurntableInfo)).toMatchObject({ ad_type, win_id: '4' });
  expect(claim(4, ad_type, '3').code).toBe(1);
  expect(claim(4, ad_type, '4').data).toEqual({ turntable_reward: { reward_type: 1, reward_num: 1 } });
  expect(account.cash).toBe(10150);
  expect(claim(4, ad_type, '4').code).toBe(1);
  expect(draws()).toEqual({ need_num: 3, surplus_num: 3, available_quantity: 0 });
});

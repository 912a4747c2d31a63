/*
 * Plays rounds and claims spins through the protocol, then checks the replies and the account.
 * Prizes are drawn at random, so the tests that need a certain prize overwrite `win_id` first; the
 * last test checks the draw itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';
import { newWheel } from './wheel';

const { Turntable } = proto.AuxiliaryType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('every third round earns one spin of the wheel', () => {
  const { account, get, claim } = logIn();
  const spins = () => get(proto.ReqGetUserInfo).navigation_info.turntable;
  const { ad_type } = get(proto.ReqTurntableInfo);
  account.wheel.win_id = '4';
  expect(claim(Turntable, ad_type, '4')).toEqual({ code: 1, message: '抽奖次数不足' });
  // The third round makes the spin available. The fourth adds nothing, so unused spins do not pile
  // up.
  const settlements = [-1, -1, -1, -1].map(gain => recordRound(account, gain));
  expect(settlements.map(data => 'auxiliary_Info' in data && data.auxiliary_Info)).toEqual([
    {},
    {},
    { table_info: {} },
    {},
  ]);
  expect(spins()).toEqual({ need_num: 3, surplus_num: 0, available_quantity: 1 });
  expect(get(proto.ReqTurntableInfo)).toMatchObject({ ad_type, win_id: '4' });
  expect(claim(Turntable, ad_type, '3').code).toBe(1);
  // Rounds do not change the offer, which is still `wheel-1`; both the prize id and the offer have
  // to match.
  expect(claim(Turntable, 'wheel-0', '4').code).toBe(1);
  expect(claim(Turntable, ad_type, '4').data).toEqual({
    turntable_reward: { reward_type: 1, reward_num: 1 },
  });
  // The spin has replaced the wheel: three rounds are missing again and the offer is now
  // `wheel-2`.
  expect(claim(Turntable, ad_type, '4').code).toBe(1);
  expect(spins()).toEqual({ need_num: 3, surplus_num: 3, available_quantity: 0 });
  expect(get(proto.ReqTurntableInfo).ad_type).not.toBe(ad_type);
  expect(account.tasks[2]).toMatchObject({ desc: '看3个视频', already_finish_num: 1 });
});

test.each([
  ['1元', { cash: 10150, lookers: 2, withdrawn: 0 }],
  ['看底牌×3', { cash: 10050, lookers: 5, withdrawn: 0 }],
  ['提现0.5元', { cash: 10050, lookers: 2, withdrawn: 50 }],
])('the player receives the prize "%s"', (prize, balance) => {
  const { account, get, claim } = logIn();
  const { ad_type, list } = get(proto.ReqTurntableInfo);
  const { id } = list.find(({ desc }: { desc: string }) => desc === prize);
  // `missing: 0` makes the spin available without playing rounds. The balance starts at 10050, so
  // a prize of 1 yuan gives 10150, while the withdrawal prize raises `withdrawn` and leaves the
  // cash alone.
  Object.assign(account.wheel, { missing: 0, win_id: id });
  account.lookers = 2;
  claim(Turntable, ad_type, id);
  expect(account).toMatchObject(balance);
});

test('the wheel can stop at each prize, but rarely at the highest one', () => {
  // The prize with id 2 has a chance of 5 percent, so about 100 of 2000 draws are expected. The
  // limit of 200 leaves ample room for chance.
  const ids = Array.from({ length: 2000 }, () => newWheel().win_id);
  expect([...new Set(ids)].sort()).toEqual(['1', '2', '3', '4', '5', '6']);
  expect(ids.filter(id => id === '2').length).toBeLessThan(200);
});

/*
 * Exercises the rewards and withdrawals of the hall by sending protocol requests and comparing the
 * replies with the state of the account. Each test starts with a new core and one logged-in
 * player. Most rounds are not played at a table: `settlement` is called directly with the gain,
 * which is negative for a loss. Only the last test plays a real round. The account holds cents,
 * whereas rewards in replies are in yuan, so a reward of 2 adds 200 to `cash`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { TestPlayer, utf8 } from '../tests/serverPlayer';
import { createCore } from './core';
import { settlement } from './settlementWindow';

// Must run before a core exists, so that its timers and its clock are the simulated ones that the
// tests advance.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The account is the first one of a new core, hence `accounts[0]`. `get` and `claim` send a new
 * request on each call, so their results show the state at that moment.
 */
function logIn(newPlayers = false) {
  const core = createCore();
  core.set({ newPlayers });
  const player = new TestPlayer(core);
  player.login();
  const get = (type: Parameters<typeof player.ask>[0]) => player.ask(type, {}).data;
  const claim = (type: number, ad_type: string, id = '') =>
    player.ask(proto.ReqAuxiliaryReward, {
      auxiliary_type: type,
      auxiliary_sub_id: utf8(id),
      ad_type: utf8(ad_type),
    });
  return { core, player, account: core.accounts[0], get, claim };
}

test('tasks are counted, paid once and followed by new ones', () => {
  const { player, account, get } = logIn();
  const tasks = () => get(proto.ReqTaskList);
  // The default `ad_type` is fetched again for each claim. A claim with another value is rejected
  // even if the task is finished, as the one with `task-0` shows.
  const claim = (task_id: string, ad_type = tasks().ad_type) =>
    player.ask(proto.ReqReceiveTask, { task_id: utf8(task_id), ad_type: utf8(ad_type) });
  expect(claim('1')).toEqual({ code: 1, message: '任务未完成' });
  // Five rounds with three wins finish the first two tasks and leave the third one open, hence the
  // statuses 2, 2 and 1.
  for (const gain of [2, -1, 3, -1, 1]) settlement(account, gain);
  expect(tasks().list.map((task: { task_status: number }) => task.task_status)).toEqual([2, 2, 1]);
  expect(get(proto.ReqGetUserInfo).navigation_info.task.task_count).toBe(2);

  const before = account.cash;
  expect(claim('1', 'task-0').code).toBe(1);
  expect(claim('1').data.cash).toBe(2);
  expect(claim('1')).toEqual({ code: 1, message: '奖励已领取' });
  expect(claim('2').data.cash).toBe(3);
  // The two rewards of 2 and 3 yuan add 500 cents, so the rejected claims have paid nothing.
  expect(account.cash - before).toBe(500);

  const { ad_type } = tasks();
  // Finishes the last task without playing more rounds. Once all three are paid, the list moves on
  // to tasks 4 to 6.
  account.tasks[2].task_status = 2;
  expect(claim('3', ad_type).code).toBe(0);
  expect(tasks().list.map((task: { task_id: string }) => task.task_id)).toEqual(['4', '5', '6']);
});

test('every third round brings a draw, whose prize is paid once', () => {
  const { account, get, claim } = logIn();
  const draws = () => get(proto.ReqGetUserInfo).navigation_info.turntable;
  const { ad_type } = get(proto.ReqTurntableInfo);
  // Fixes the prize, which would otherwise not be known to the test. Claims have to name this
  // prize, so the later claim for prize 3 fails and does not use up the draw.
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
  // The prize of 1 yuan adds 100 to a balance of 10050.
  expect(account.cash).toBe(10150);
  expect(claim(4, ad_type, '4').code).toBe(1);
  expect(draws()).toEqual({ need_num: 3, surplus_num: 3, available_quantity: 0 });
});

test('a second win in a row brings an offer that can be claimed or given up', () => {
  const { account, get, claim } = logIn();
  // Keeps the wheel out of this test, which settles four rounds, while a draw normally comes with
  // every third one.
  account.wheel.missing = 9;
  settlement(account, 1);
  expect(get(proto.ReqMatchRewardInfo)).toBeUndefined();
  expect(settlement(account, 1)).toMatchObject({ auxiliary_Info: { game: {} } });
  const { ad_type, cash } = get(proto.ReqMatchRewardInfo);
  expect(claim(2, ad_type).data).toEqual({ match_reward: { cash } });
  expect(claim(2, ad_type).code).toBe(1);
  settlement(account, 1);
  settlement(account, 1);
  expect(get(proto.ReqCancelMatchReward)).toEqual({});
  expect(get(proto.ReqMatchRewardInfo)).toBeUndefined();
});

test('withdrawals are checked, counted and recorded', () => {
  const { player, account, get } = logIn();
  const withdraw = (extract_id: string) =>
    player.ask(proto.ReqRecordExtract, {
      extract_id: utf8(extract_id),
      extract_type: utf8('cash'),
    });
  // The clock stands still here, so repeating a tier is too frequent. Tier 2 still succeeds right
  // after tier 1, because the waiting time applies to each tier separately.
  const codes = ['1', '1', '2', '2', '9'].map(id => withdraw(id).message);
  expect(codes).toEqual(['', '操作太频繁', '', '操作太频繁', '没有这个提现档位']);
  vi.advanceTimersByTime(1000);
  // After the wait, tier 1 fails for a different reason: its withdrawals are used up.
  expect(withdraw('1').message).toBe('提现次数已用完');
  expect(withdraw('4').message).toBe('余额不足');
  // Only the two successful withdrawals count: 100 + 30 = 130, and 10050 - 130 = 9920.
  expect(account).toMatchObject({ cash: 9920, withdrawn: 130 });
  const { records } = get(proto.ReqExtractRecords);
  expect(records.map((record: { amount: number }) => record.amount)).toEqual([100, 30]);
  const tiers = get(proto.ReqExtractDashboard).extract_cash.extract_list;
  expect(tiers.map((tier: { count: number; status: number }) => [tier.count, tier.status])).toEqual([
    [0, 1],
    [2, 1],
    [0, 1],
    [0, 0],
  ]);
  // The balance lacks 10000 - 9920 = 80 cents, which the tip shows as 0.8 yuan.
  const target = {
    cash_balance: 9920,
    cash_target: 10000,
    extract_tips: '再赚0.8元,可提现100元',
    can_extract: 1,
  };
  expect(get(proto.ReqExtractTarget).extract_cash).toEqual(target);
});

test('a new player is guided from his red packet to his first result', () => {
  const { core, player, account, get, claim } = logIn(true);
  const flags = () => {
    const { guide_flag, guide_first_flag } = get(proto.ReqGetUserInfo).user_info;
    return [guide_flag, guide_first_flag];
  };
  expect([flags(), account.cash]).toEqual([[1, 1], 0]);
  expect(claim(8, 'guide').data).toEqual({ lucky_red_reward: { cash: 66 } });
  expect(claim(8, 'guide').code).toBe(1);
  expect([flags(), account.cash]).toEqual([[1, 0], 6600]);

  // Has to be set before the player enters, so that the bidding starts at seat 2 and the player
  // can bid at once.
  core.set({ seat: 2 });
  player.enter();
  vi.advanceTimersByTime(1000);
  expect(player.last(proto.NotDealCard).nextSeat).toBe(2);
  player.bid(2);
  // Ten simulated minutes are enough for the round to end without further moves from the test.
  vi.advanceTimersByTime(600_000);
  const { norvikSettleGameData } = player.last(proto.NotSettlement);
  const { data } = JSON.parse(new TextDecoder().decode(norvikSettleGameData?.jsonResp));
  // The settlement still carries `guide_flag` 1, whereas a request after it returns 0.
  expect([data.guide_flag, data.guide_first_flag, flags()]).toEqual([1, 0, [0, 0]]);
});

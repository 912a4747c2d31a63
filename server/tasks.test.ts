/*
 * Takes one account through a full set of three tasks, using protocol requests for the claims and
 * `recordRound` for the rounds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the reward of each task can be claimed once, and finishing all tasks brings new ones', () => {
  const { player, account, get } = logIn();
  const tasks = () => get(proto.ReqTaskList);
  // The default is evaluated on each call, so a claim without a second argument uses the current
  // `ad_type`.
  const claim = (task_id: string, ad_type = tasks().ad_type) =>
    player.ask(proto.ReqReceiveTask, { task_id: utf8(task_id), ad_type: utf8(ad_type) });
  for (const { desc, need_finish_num } of tasks().list) expect(desc).toContain(`${need_finish_num}`);
  // Four rounds with one win leave both the task for 5 rounds and the task for 2 wins unfinished.
  for (const gain of [2, -1, -1, -1]) recordRound(account, gain);
  for (const id of ['1', '2']) expect(claim(id)).toEqual({ code: 1, message: '任务未完成' });
  // This makes six rounds and three wins, yet the list below shows 5 and 2, because progress stops
  // at the goal.
  for (const gain of [3, 1]) recordRound(account, gain);
  expect(tasks().list).toMatchObject([
    { task_status: 2, already_finish_num: 5 },
    { task_status: 2, already_finish_num: 2 },
    { task_status: 1, already_finish_num: 0 },
  ]);
  const claimable = () => get(proto.ReqGetUserInfo).navigation_info.task.task_count;
  expect(claimable()).toBe(2);

  const { cash, gold } = account;
  const { ad_type } = tasks();
  expect(claim('1').data.cash).toBe(2);
  expect(claim('1')).toEqual({ code: 1, message: '奖励已领取' });
  expect(claim('2', ad_type).code).toBe(1); // each reward requires another video
  expect(claimable()).toBe(1);
  expect(claim('2').data.cash).toBe(3);
  // Rewards of 2 and 3 yuan add 500, as the balance counts hundredths of a yuan.
  expect([account.cash - cash, account.gold - gold]).toEqual([500, 10]);

  player.ask(proto.ReqGetAdAward, { ad_type: utf8('settle-6') }); // the third video
  expect(claim('3').code).toBe(0);
  // The list is replaced only after the third claim.
  expect(tasks().list.map((task: { task_id: string }) => task.task_id)).toEqual(['4', '5', '6']);
});

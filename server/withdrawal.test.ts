/*
 * Takes one player through withdrawals, history, tiers and target. The steps build on each other:
 * later checks rely on tier 1 being used up and tier 2 having been used once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';
import { payOut } from './withdrawal';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('withdrawals are limited by the balance and the tier, and appear in the history', () => {
  const { player, account, get } = logIn();
  // The two successful withdrawals of 30 and 100 leave 9960, which is 40 short of the fourth tier.
  account.cash = 10090;
  const withdraw = (extract_id: string, extract_type = 'cash') =>
    player.ask(proto.ReqRecordExtract, {
      extract_id: utf8(extract_id),
      extract_type: utf8(extract_type),
    });
  // The faked clock stands still, so each repeat comes too soon. That check precedes the one for
  // the limit, which is why the second '1' is not reported as used up.
  const codes = ['1', '1', '2', '2', '9'].map(id => withdraw(id).message);
  expect(codes).toEqual(['', '操作太频繁', '', '操作太频繁', '没有这个提现档位']);
  vi.setSystemTime(Date.now() - 3_600_000);
  expect(withdraw('1').message).toBe('提现次数已用完');
  expect(withdraw('4').message).toBe('余额不足');
  expect(withdraw('3', 'gold').message).toBe('没有这个提现档位');
  expect(account).toMatchObject({ cash: 9960, withdrawn: 130 });
  const { records } = get(proto.ReqExtractRecords);
  expect(records).toMatchObject([
    { amount: 100, status: 1 },
    { amount: 30, status: 1 },
  ]);
  const tiers = get(proto.ReqExtractDashboard).extract_cash.extract_list;
  expect(tiers.map((tier: { count: number; status: number }) => [tier.count, tier.status])).toEqual([
    [0, 1],
    [2, 1],
    [0, 1],
    [0, 0],
    [0, 0],
    [0, 0],
  ]);
  expect(tiers[0].desc).toEqual({ title: '0.3元', head: '满0.3元可提现', content: 100 });
  const target = {
    cash_balance: 9960,
    cash_target: 10000,
    extract_tips: '再赚0.4元,可提现100元',
    can_extract: 1,
  };
  expect(get(proto.ReqExtractTarget).extract_cash).toEqual(target);
  // The player cannot withdraw the first tier again, so it is never the target.
  for (const [cash, cash_target, can_extract] of [
    [0, 100, 0],
    [50, 100, 0],
    [100, 1000, 1],
    [10000, 30000, 1],
    [99900, 88800, 1],
  ]) {
    // A balance of 50 covers only the used-up first tier, so nothing can be withdrawn. With 99900
    // no tier is higher, and the target falls back to the last one.
    account.cash = cash!;
    expect(get(proto.ReqExtractTarget).extract_cash).toMatchObject({ cash_target, can_extract });
  }
  expect(get(proto.ReqExtractTarget).extract_cash.extract_tips).toBe('恭喜您,可提现888元');
  account.cash = 88800;
  // Fills the history's 20 entries, to show that a newer withdrawal still comes first.
  for (let i = 0; i < 20; i++) payOut(account, 50);
  expect(withdraw('6').message).toBe('');
  expect(account.cash).toBe(0);
  expect(get(proto.ReqExtractRecords).records[0].amount).toBe(88800);
});

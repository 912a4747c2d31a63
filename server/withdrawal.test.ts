import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('withdrawals are limited by the balance and the tier, and appear in the history', () => {
  const { player, account, get } = logIn();
  const withdraw = (extract_id: string) =>
    player.ask(proto.ReqRecordExtract, {
      extract_id: utf8(extract_id),
      extract_type: utf8('cash'),
    });
  const codes = ['1', '1', '2', '2', '9'].map(id => withdraw(id).message);
  expect(codes).toEqual(['', '操作太频繁', '', '操作太频繁', '没有这个提现档位']);
  vi.setSystemTime(Date.now() - 3_600_000);
  expect(withdraw('1').message).toBe('提现次数已用完');
  expect(withdraw('4').message).toBe('余额不足');
  expect(account).toMatchObject({ cash: 9920, withdrawn: 130 });
  const { records } = get(proto.ReqExtractRecords);
  expect(records.map((record: { amount: number }) => record.amount)).toEqual([100, 30]);
  const tiers = get(proto.ReqExtractDashboard).extract_cash.extract_list;
  expect(tiers.map((tier: { count: number; status: number }) => [tier.count, tier.status])).toEqual([
    [0, 1],
    [2, 1],
    [0, 1],
    [0, 0],
    [0, 0],
    [0, 0],
  ]);
  const target = {
    cash_balance: 9920,
    cash_target: 10000,
    extract_tips: '再赚0.8元,可提现100元',
    can_extract: 1,
  };
  expect(get(proto.ReqExtractTarget).extract_cash).toEqual(target);
  // The player cannot withdraw the first tier again, so it is never the target.
  const goals = [0, 10000, 35000, 99900].map(cash => {
    account.cash = cash;
    return get(proto.ReqExtractTarget).extract_cash.cash_target;
  });
  expect(goals).toEqual([100, 30000, 88800, 88800]);
  expect(tiers.map((tier: { amount: number }) => tier.amount)).toEqual(expect.arrayContaining(goals));
});

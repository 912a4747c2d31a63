/*
 * Logs in a test player, requests the user info and compares the reply with the account's state.
 * The clock is faked, so the registration time in the reply is predictable.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("the player's data contain the name, the balances and the time of the registration", () => {
  vi.setSystemTime(new Date(2024, 4, 1, 12));
  const { get } = logIn();
  // Without this gap the test could not tell the time of the registration from the time of the
  // request.
  vi.advanceTimersByTime(5000);
  expect(get(proto.ReqGetUserInfo).user_info).toMatchObject({
    wechat_nick_name: '牌友001',
    cash_balance: 100.5,
    gold_balance: 300,
    gold_balance_yuan: 3,
    create_time: '2024-05-01 12:00:00',
  });
});

test('five rounds raise the level of a player by one', () => {
  const { account, get } = logIn();
  // A new player starts at level 3, and each round adds 20%: 4 rounds give 80%, and the fifth
  // gives level 4 with 0%.
  const levels = [0, 4, 5].map(rounds => {
    account.rounds = rounds;
    const { level, level_percentage } = get(proto.ReqGetUserInfo).user_info;
    return [level, level_percentage];
  });
  expect(levels).toEqual([
    [3, '0%'],
    [3, '80%'],
    [4, '0%'],
  ]);
});

test('links to avatars contain the address of the server, since the Android application has another one', () => {
  const { get } = logIn();
  const [news] = get(proto.ReqScrollMsg);
  const { wechat_head_image_url } = get(proto.ReqGetUserInfo).user_info;
  for (const link of [wechat_head_image_url, news.head, get(proto.ReqExtractNotice).head])
    expect(link).toMatch(/^http:\/\/test\/avatar\/\d+$/);
});

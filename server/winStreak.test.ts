import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/serverPlayer';
import { settlement } from './settlementWindow';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a second win in a row brings an offer that can be claimed or given up', () => {
  const { account, get, claim } = logIn();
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

import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';

const { Match } = proto.AuxiliaryType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a second win in a row brings a bonus that the player can claim or decline', () => {
  const { account, get, claim } = logIn();
  account.wheel.missing = 9;
  recordRound(account, 1);
  expect(get(proto.ReqMatchRewardInfo)).toBeUndefined();
  expect(recordRound(account, 1)).toMatchObject({ auxiliary_Info: { game: {} } });
  const { ad_type, cash } = get(proto.ReqMatchRewardInfo);
  expect(claim(Match, ad_type).data).toEqual({ match_reward: { cash } });
  expect(claim(Match, ad_type).code).toBe(1);
  recordRound(account, 1);
  recordRound(account, 1);
  expect(get(proto.ReqCancelMatchReward)).toEqual({});
  expect(get(proto.ReqMatchRewardInfo)).toBeUndefined();
});

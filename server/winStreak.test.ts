/*
 * Records wins and losses directly on the account, then checks which bonus is offered and what
 * claiming or declining it does.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';

const { Match } = proto.AuxiliaryType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('every second win in a row brings a bonus that the player can claim or decline', () => {
  const { account, get, claim } = logIn();
  // Keeps a spin of the wheel from falling due during the eight rounds of this test.
  account.wheel.missing = 9;
  // The streak runs 1, 2, 3, 0, 1, 2. The offer is named after the round, and the third win
  // removes the unclaimed `match-2`.
  const bonuses = [1, 1, 1, -1, 1, 1].map(gain => {
    recordRound(account, gain);
    return get(proto.ReqMatchRewardInfo)?.ad_type;
  });
  expect(bonuses).toEqual([undefined, 'match-2', undefined, undefined, undefined, 'match-6']);
  expect(claim(Match, 'match-2').code).toBe(1);
  expect(claim(Match, 'match-6').data).toEqual({ match_reward: { cash: 2 } });
  expect(claim(Match, 'match-6').code).toBe(1);
  expect(account).toMatchObject({ cash: 10250, tasks: [{}, {}, { already_finish_num: 1 }] });

  recordRound(account, 1);
  expect(recordRound(account, 1)).toMatchObject({ auxiliary_Info: { game: {} } });
  expect(get(proto.ReqCancelMatchReward)).toEqual({});
  expect(get(proto.ReqMatchRewardInfo)).toBeUndefined();
});

/*
 * Plays the first minutes of a new account through the real request handlers, with fake timers
 * standing in for waiting. The first test walks the guide in order: red packet, a first round lost
 * but paid as a win, then an ordinary loss. Each step relies on the balance and guide flags left
 * by the one before. The second test plays one round for each of ten seeds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn } from '../tests/protocolPlayer';
import { deal } from '../tests/serverCards';

const { Lucky } = proto.AuxiliaryType;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('new players receive a red packet, and gain money even if they lose their first round', () => {
  const { core, player, account, get, claim } = logIn(true);
  const flags = () => {
    const { guide_flag, guide_first_flag } = get(proto.ReqGetUserInfo).user_info;
    return [guide_flag, guide_first_flag];
  };
  expect([flags(), account.cash]).toEqual([[1, 1], 0]);
  // Before the packet is opened, openPacket still refuses an ad type other than `guide`, and the
  // guide does not advance.
  expect(claim(Lucky, 'settle-1').code).toBe(1);
  expect(claim(Lucky, 'guide').data).toEqual({ lucky_red_reward: { cash: 66 } });
  expect(claim(Lucky, 'guide').code).toBe(1);
  expect([flags(), account.cash]).toEqual([[1, 0], 6600]);

  core.set({ seat: 2, deal: { hands: deal('9999', '5', '34'), bottom: [] } });
  const lose = () => {
    // ReqEnterRoom looks for a table only when the id is empty, so the id of the previous table
    // must go.
    player.tableId = '';
    player.enter();
    vi.advanceTimersByTime(1000);
    expect(player.last(proto.NotDealCard).nextSeat).toBe(2);
    player.bid(2);
    vi.advanceTimersByTime(600_000);
    return player.last(proto.NotSettlement);
  };
  const { norvikSettleGameData, userBills, winnerSeat } = lose();
  const { data } = JSON.parse(new TextDecoder().decode(norvikSettleGameData?.jsonResp));
  expect([data.guide_flag, data.guide_first_flag, flags()]).toEqual([1, 0, [0, 0]]);
  // The bid was 2, so the losing landlord gains 2 × 2 = 4 yuan and each farmer pays 2. In
  // hundredths of a yuan, 6600 + 400 gives 7000.
  expect([winnerSeat, userBills.map(bill => bill.changeChips)]).toEqual([0, [-200, -200, 400]]);
  expect([data.cash, account]).toMatchObject([4, { cash: 7000, wins: 1, streak: 1 }]);

  // The guide is over, so payout charges this loss normally.
  core.set({ firstBidder: 2 });
  lose();
  expect(account.cash).toBeLessThan(7000);
});

test('a new player who bids two points wins the round even if the server plays for them', () => {
  for (let seed = 1; seed <= 10; seed++) {
    const { core, player, account } = logIn(true);
    core.set({ seed });
    player.enter();
    vi.advanceTimersByTime(1000);
    player.bid(2);
    vi.advanceTimersByTime(600_000);
    expect(player.last(proto.NotSettlement).winnerSeat).toBe(player.seat);
    expect(account.cash).toBeGreaterThan(0);
  }
});

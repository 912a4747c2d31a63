/*
 * Checks how long a video offer stays claimable and that it pays once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';
import { recordRound } from './settlementWindow';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the video after a lost round refunds the loss once, even if it ends after the next round', () => {
  const { player, account } = logIn();
  expect(recordRound(account, -3)).toMatchObject({ cash: 0, video_cash: 3, ad_type: 'settle-1' });
  recordRound(account, -2);
  const claim = (ad_type: string) => player.ask(proto.ReqGetAdAward, { ad_type: utf8(ad_type) }).code;
  // No round issued `settle-0`. `settle-1` is still among the two offers kept, and its first claim
  // removes it.
  expect(['settle-0', 'settle-1', 'settle-1'].map(claim)).toEqual([1, 0, 1]);
  // `recordRound` does not subtract the losses, so only the refund of 3 yuan changes the cash
  // here.
  expect(account.cash).toBe(10350);
});

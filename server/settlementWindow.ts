import { type Account, Guide } from './account';
import { CLAIMED, type Outcome } from './replies';
import { advance, Goal } from './tasks';
import { newOffer } from './winStreak';

/**
 * Updates the account's statistics, tasks, wheel and win streak after a round. Returns the data for the
 * settlement window. `gain` is the amount that the player has won, in yuan; it is negative after a loss. The
 * table has already added the gain to the balance.
 */
export function recordRound(account: Account, gain: number): object {
  const { wheel, guide } = account;
  const won = gain > 0;
  const ad_type = `settle-${++account.rounds}`;
  const video_cash = won ? 2 * gain : Math.abs(gain);
  const videoReward = { ad_type, cash: video_cash, paid: Math.abs(gain) };
  // A slow video may end after the next round.
  account.videoRewards = [videoReward, ...account.videoRewards].slice(0, 2);
  account.guide = Guide.Over;
  account.wins += Number(won);
  account.streak = won ? account.streak + 1 : 0;
  account.pay({ gold: 5 });
  advance(account, Goal.Play);
  if (won) advance(account, Goal.Win);

  const earnsSpin = wheel.missing > 0 && --wheel.missing === 0;
  account.match = earnsSpin ? undefined : newOffer(account);
  return {
    cash: won ? gain : 0,
    video_cash,
    gold: 5,
    force_video: false,
    ad_type,
    guide_flag: Number(guide !== Guide.Over),
    guide_first_flag: 0,
    auxiliary_Info: earnsSpin ? { table_info: {} } : account.match ? { game: {} } : {},
  };
}

/** Pays the reward for watching a video after a round. The reward doubles a gain or refunds a loss. */
export function claimVideoReward(account: Account, ad_type: string): Outcome {
  const videoReward = account.videoRewards.find(reward => reward.ad_type === ad_type);
  if (!videoReward) return CLAIMED;
  if (videoReward === account.videoRewards[0]) account.table?.rewardClaimed();
  account.videoRewards = account.videoRewards.filter(reward => reward !== videoReward);
  account.pay({ cash: videoReward.paid, gold: 5 });
  advance(account, Goal.Watch);
  return {
    ad_type,
    cash: videoReward.cash,
    gold: 5,
    gold_yuan: 0.05,
    cash_balance: account.cash / 100,
    gold_balance: account.gold,
    gold_balance_yuan: account.gold / 100,
  };
}

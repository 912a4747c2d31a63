import { type Account, Guide } from './account';
import { type Answer, CLAIMED } from './replies';
import { advance, Goal } from './tasks';
import { newOffer } from './winStreak';

/**
 * Counts a finished round and gives what the settlement window shows. `gain` is what round.ts has worked out, in yuan
 * and below 0 for a loss.
 */
export function settlement(account: Account, gain: number): object {
  const { wheel, guide } = account;
  const won = gain > 0;
  const ad_type = `settle-${++account.rounds}`;
  const reward = won ? 2 * gain : Math.abs(gain);
  account.settled = { ad_type, cash: reward, pays: Math.abs(gain) };
  account.guide = Guide.Over;
  account.wins += Number(won);
  account.streak = won ? account.streak + 1 : 0;
  account.pay({ gold: 5 });
  advance(account, Goal.Play);
  if (won) advance(account, Goal.Win);

  const draw = wheel.missing > 0 && --wheel.missing === 0;
  account.match = draw ? undefined : newOffer(account);
  return {
    cash: won ? gain : 0,
    video_cash: reward,
    gold: 5,
    force_video: false,
    ad_type,
    guide_flag: Number(guide !== Guide.Over),
    guide_first_flag: 0,
    auxiliary_Info: draw ? { table_info: {} } : account.match ? { game: {} } : {},
  };
}

/** The video of the settlement window pays a gain once more, or a loss back. */
export function claimSettlement(account: Account, ad_type: string): Answer {
  const { settled } = account;
  if (settled?.ad_type !== ad_type) return CLAIMED;
  account.settled = undefined;
  account.pay({ cash: settled.pays, gold: 5 });
  advance(account, Goal.Watch);
  return {
    ad_type,
    cash: settled.cash,
    gold: 5,
    gold_yuan: 0.05,
    cash_balance: account.cash / 100,
    gold_balance: account.gold,
    gold_balance_yuan: account.gold / 100,
  };
}

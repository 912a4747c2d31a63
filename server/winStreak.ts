/*
 * Offers, pays and withdraws the bonus for consecutive wins. The current offer is kept in
 * `account.match`, and a claim has to name its `ad_type`.
 */
import type { Account } from './account';
import { CLAIMED, type Outcome } from './replies';
import { advance, Goal } from './tasks';

/** Returns the bonus for 2, 4, 6 … wins in a row. */
export const newOffer = ({ streak, rounds }: Account): Account['match'] =>
  streak > 0 && streak % 2 === 0 ? { ad_type: `match-${rounds}`, cash: 2, max_cash: 2 } : undefined;

export const streakOffer = ({ match }: Account): Outcome => match ?? '暂无连胜奖励';

export function claimStreak(account: Account, ad_type: string): Outcome {
  const { match } = account;
  if (match?.ad_type !== ad_type) return CLAIMED;
  // Once the offer is cleared, a repeated claim finds no match and gets `CLAIMED`.
  account.match = undefined;
  account.pay(match);
  advance(account, Goal.Watch);
  return { match_reward: { cash: match.cash } };
}

export function declineStreak(account: Account): Outcome {
  account.match = undefined;
  return {};
}

import type { Account } from './account';

export const CLAIMED = '奖励已领取';

/** `cash` is in yuan, as in all replies but those about withdrawals. */
export function pay(account: Account, { cash = 0, gold = 0 }) {
  account.cash += Math.round(cash * 100);
  account.gold += gold;
}

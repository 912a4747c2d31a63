import type { Account } from './account';
import type { Outcome } from './replies';

// All amounts in this file are in hundredths of a yuan, including the amounts in replies.

export enum WithdrawalStatus {
  UnderReview,
  Paid,
  Failed,
}

export interface Withdrawal {
  /** The id of the tier; undefined for a prize from the wheel. */
  extract_id?: string;
  amount: number;
  time: Date;
  status: WithdrawalStatus;
  /** The reason, if the withdrawal has failed. */
  tip: string;
}

/**
 * The tiers, sorted by amount. A `limit_count` of 0 means that players can use the tier any number of times.
 */
const tiers = [
  { extract_id: '1', amount: 30, limit_count: 1, display_content: '新人专享' },
  { extract_id: '2', amount: 100, limit_count: 3, display_content: '限提3次' },
  { extract_id: '3', amount: 1000, limit_count: 0, display_content: null },
  { extract_id: '4', amount: 10000, limit_count: 0, display_content: null },
  { extract_id: '5', amount: 30000, limit_count: 0, display_content: null },
  { extract_id: '6', amount: 88800, limit_count: 0, display_content: null },
];
type Tier = (typeof tiers)[number];

const yuan = (amount: number) => `${amount / 100}元`;

/** The Swedish locale formats dates as needed here: 2024-05-01 12:00:00. */
export const dateText = (date: Date) => date.toLocaleString('sv-SE');

const withdrawalsOf = (account: Account, tier: Tier) =>
  account.withdrawals.filter(each => each.extract_id === tier.extract_id);
const left = (account: Account, tier: Tier) => tier.limit_count - withdrawalsOf(account, tier).length;
const isOpen = (account: Account, tier: Tier) => !tier.limit_count || left(account, tier) > 0;

export function payOut(account: Account, amount: number, extract_id?: string) {
  account.withdrawn += amount;
  account.withdrawals.unshift({
    extract_id,
    amount,
    time: new Date(),
    status: WithdrawalStatus.Paid,
    tip: '',
  });
}

export function withdraw(account: Account, id: string, type: string): Outcome {
  const tier = tiers.find(each => each.extract_id === id);
  if (!tier || type !== 'cash') return '没有这个提现档位';
  const [latest] = withdrawalsOf(account, tier);
  // The time difference is negative if the server's clock was set back after the latest withdrawal.
  if (latest && Math.abs(Date.now() - latest.time.getTime()) < 1000) return '操作太频繁';
  if (!isOpen(account, tier)) return '提现次数已用完';
  if (account.cash < tier.amount) return '余额不足';
  account.cash -= tier.amount;
  payOut(account, tier.amount, id);
  return {};
}

export const withdrawalTiers = (account: Account): Outcome => ({
  notice: '提现金额将转入您的微信零钱<br/>到账可能有延迟，请耐心等待',
  extract_cash: {
    title_dec: '现金',
    extract_list: tiers.map(tier => {
      const content = Math.min(100, Math.floor((100 * account.cash) / tier.amount));
      return {
        ...tier,
        extract_type: 'cash',
        count: Math.max(0, left(account, tier)),
        status: Number(content === 100),
        desc: { title: yuan(tier.amount), head: `满${yuan(tier.amount)}可提现`, content },
      };
    }),
  },
});

export const withdrawalHistory = (account: Account): Outcome => ({
  records: account.withdrawals.slice(0, 20).map(({ amount, time, status, tip }) => ({
    extract_type: 'cash',
    extract_time: dateText(time).slice(0, 16),
    amount,
    status,
    tip,
  })),
});

/**
 * The lowest tier that the player's balance does not cover yet. The comma in `extract_tips` separates two
 * lines of text.
 */
export function withdrawalTarget(account: Account): Outcome {
  const { cash } = account;
  const open = tiers.filter(tier => isOpen(account, tier)).map(({ amount }) => amount);
  const next = open.find(amount => amount > cash);
  const cash_target = next ?? open.at(-1)!;
  return {
    extract_cash: {
      cash_balance: cash,
      cash_target,
      extract_tips: next
        ? `再赚${yuan(next - cash)},可提现${yuan(next)}`
        : `恭喜您,可提现${yuan(cash_target)}`,
      can_extract: Number(tiers.some(tier => isOpen(account, tier) && cash >= tier.amount)),
    },
  };
}

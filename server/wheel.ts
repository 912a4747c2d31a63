import type { Account } from './account';
import type { Outcome } from './replies';
import { advance, Goal } from './tasks';
import { payOut } from './withdrawal';

enum Prize {
  Cash = 1,
  Looker = 4,
  PaidOut = 5,
}

/** The prizes in the order of the wheel's sectors. `chance` is in percent. */
const prizes = [
  { reward_type: Prize.Cash, reward_num: 0.3, desc: '0.3元', chance: 30 },
  { reward_type: Prize.Cash, reward_num: 5, desc: '5元', chance: 5 },
  { reward_type: Prize.Looker, reward_num: 1, desc: '看底牌', chance: 25 },
  { reward_type: Prize.Cash, reward_num: 1, desc: '1元', chance: 15 },
  { reward_type: Prize.Looker, reward_num: 3, desc: '看底牌×3', chance: 10 },
  { reward_type: Prize.PaidOut, reward_num: 0.5, desc: '提现0.5元', chance: 15 },
];

/** The prize ids to draw from. The id of a prize with a chance of 30 percent occurs 30 times. */
const lots = prizes.flatMap(({ chance }, i) => Array<string>(chance).fill(`${i + 1}`));

const ROUNDS_PER_SPIN = 3;

/** The state of a wheel that has been spun `spins` times. The prize of the next spin is already chosen. */
export const newWheel = (spins = 0) => ({
  spins,
  /** Number of rounds until the next spin. */
  missing: ROUNDS_PER_SPIN,
  win_id: lots[Math.floor(Math.random() * lots.length)]!,
});

const wheelOffer = ({ wheel }: Account) => `wheel-${wheel.spins + 1}`;

export const wheelCounts = ({ wheel }: Account) => ({
  need_num: ROUNDS_PER_SPIN,
  surplus_num: wheel.missing,
  available_quantity: Number(wheel.missing === 0),
});

export const wheelInfo = (account: Account): Outcome => ({
  ad_type: wheelOffer(account),
  win_id: account.wheel.win_id,
  list: prizes.map(({ reward_type, desc }, i) => ({ id: `${i + 1}`, reward_type, desc })),
});

export function spin(account: Account, id: string, ad_type: string): Outcome {
  const { wheel } = account;
  const prize = prizes[Number(id) - 1];
  if (!prize || wheel.missing > 0 || id !== wheel.win_id || ad_type !== wheelOffer(account))
    return '抽奖次数不足';
  const { reward_type, reward_num } = prize;
  if (reward_type === Prize.Cash) account.pay({ cash: reward_num });
  if (reward_type === Prize.Looker) account.lookers += reward_num;
  if (reward_type === Prize.PaidOut) payOut(account, reward_num * 100);
  account.wheel = newWheel(wheel.spins + 1);
  advance(account, Goal.Watch);
  return { turntable_reward: { reward_type, reward_num } };
}

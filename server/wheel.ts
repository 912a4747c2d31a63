import type { Account } from './account';
import type { Outcome } from './replies';
import { advance, Goal } from './tasks';
import { payOut } from './withdrawal';

enum Prize {
  Cash = 1,
  Gold,
  Recorder,
  Looker,
  PaidOut,
}

const prizes = [
  { reward_type: Prize.Cash, reward_num: 0.3, desc: '0.3元' },
  { reward_type: Prize.Gold, reward_num: 50, desc: '50金锭' },
  { reward_type: Prize.Recorder, reward_num: 1, desc: '记牌器' },
  { reward_type: Prize.Cash, reward_num: 1, desc: '1元' },
  { reward_type: Prize.Looker, reward_num: 1, desc: '看底牌' },
  { reward_type: Prize.PaidOut, reward_num: 0.5, desc: '提现0.5元' },
];

/** Never drawn: the game has no image for a reward of ingots alone, and card counters are never used up. */
const excluded = [Prize.Gold, Prize.Recorder];
/** The ids of the prizes on which the wheel may stop. */
const winIds = prizes.flatMap(({ reward_type }, i) => (excluded.includes(reward_type) ? [] : [`${i + 1}`]));

const ROUNDS_PER_DRAW = 3;

/** `missing` is the number of rounds until the next draw. Its prize is chosen in advance. */
export const newWheel = (draws = 0) => ({
  draws,
  missing: ROUNDS_PER_DRAW,
  win_id: winIds[Math.floor(Math.random() * winIds.length)],
});

const wheelOffer = ({ wheel }: Account) => `wheel-${wheel.draws + 1}`;

export const wheelCounts = ({ wheel }: Account) => ({
  need_num: ROUNDS_PER_DRAW,
  surplus_num: wheel.missing,
  available_quantity: Number(wheel.missing === 0),
});

export const wheelInfo = (account: Account): Outcome => ({
  ad_type: wheelOffer(account),
  win_id: account.wheel.win_id,
  list: prizes.map(({ reward_type, desc }, i) => ({ id: `${i + 1}`, reward_type, desc })),
});

export function draw(account: Account, id: string, ad_type: string): Outcome {
  const { wheel } = account;
  const prize = prizes[Number(id) - 1];
  if (!prize || wheel.missing > 0 || id !== wheel.win_id || ad_type !== wheelOffer(account))
    return '抽奖次数不足';
  const { reward_type, reward_num } = prize;
  if (reward_type === Prize.Cash) account.pay({ cash: reward_num });
  if (reward_type === Prize.Gold) account.pay({ gold: reward_num });
  if (reward_type === Prize.Recorder) account.recorders += reward_num;
  if (reward_type === Prize.Looker) account.lookers += reward_num;
  if (reward_type === Prize.PaidOut) payOut(account, reward_num * 100);
  account.wheel = newWheel(wheel.draws + 1);
  advance(account, Goal.Watch);
  return { turntable_reward: { reward_type, reward_num } };
}

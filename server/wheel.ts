import type { Account } from './account';
import type { Answer } from './replies';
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

/** The game has no picture for a reward of ingots alone, and a card counter is never used up. */
const blanks = [Prize.Gold, Prize.Recorder];
/** Where the wheel may stop. */
const wins = prizes.flatMap(({ reward_type }, i) => (blanks.includes(reward_type) ? [] : [`${i + 1}`]));

const ROUNDS_PER_DRAW = 3;

/** `missing` rounds until a draw; its prize is chosen beforehand. */
export const newWheel = (draws = 0) => ({
  draws,
  missing: ROUNDS_PER_DRAW,
  win_id: wins[Math.floor(Math.random() * wins.length)],
});

const wheelOffer = ({ wheel }: Account) => `wheel-${wheel.draws + 1}`;

export const wheelCounts = ({ wheel }: Account) => ({
  need_num: ROUNDS_PER_DRAW,
  surplus_num: wheel.missing,
  available_quantity: Number(wheel.missing === 0),
});

export const wheelInfo = (account: Account): Answer => ({
  ad_type: wheelOffer(account),
  win_id: account.wheel.win_id,
  list: prizes.map(({ reward_type, desc }, i) => ({ id: `${i + 1}`, reward_type, desc })),
});

export function draw(account: Account, id: string, ad_type: string): Answer {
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

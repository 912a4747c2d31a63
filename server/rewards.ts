import type { Account } from './account';
import type { Answer } from './platform';
import { payOut } from './withdrawals';

const CLAIMED = '奖励已领取';

/** `cash` is in yuan, as in all replies but those about withdrawals. */
function pay(account: Account, { cash = 0, gold = 0 }) {
  account.cash += Math.round(cash * 100);
  account.gold += gold;
}

/** Counts a finished round and gives what the settlement window shows. `gain` is in yuan, below 0 for a loss. */
export function settlement(account: Account, gain: number): object {
  const { wheel, guide } = account;
  const won = gain > 0;
  const ad_type = `settle-${++account.rounds}`;
  const reward = won ? 2 * gain : Math.abs(gain);
  account.settled = { ad_type, cash: reward, pays: Math.abs(gain) };
  account.guide = 0;
  account.wins += Number(won);
  account.streak = won ? account.streak + 1 : 0;
  pay(account, { gold: 5 });
  advance(account, Goal.Play);
  if (won) advance(account, Goal.Win);

  const draw = wheel.missing > 0 && --wheel.missing === 0;
  const offer = !draw && won && account.streak % 2 === 0;
  account.match = offer ? { ad_type: `match-${account.rounds}`, cash: 2, max_cash: 2 } : undefined;
  return {
    cash: won ? gain : 0,
    video_cash: reward,
    gold: 5,
    force_video: false,
    ad_type,
    guide_flag: Number(guide > 0),
    guide_first_flag: 0,
    auxiliary_Info: draw ? { table_info: {} } : offer ? { game: {} } : {},
  };
}

/** The video of the settlement window pays a gain once more, or a loss back. */
export function claimSettlement(account: Account, ad_type: string): Answer {
  const { settled } = account;
  if (settled?.ad_type !== ad_type) return CLAIMED;
  account.settled = undefined;
  pay(account, { cash: settled.pays, gold: 5 });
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

// Tasks

enum Goal {
  Play = 1,
  Win,
  Watch,
}
enum Status {
  Open = 1,
  Claimable,
  Done,
}
const goals = [
  { task_type: Goal.Play, need_finish_num: 5, max_reward: 2, desc: '打5局' },
  { task_type: Goal.Win, need_finish_num: 2, max_reward: 3, desc: '赢2局' },
  { task_type: Goal.Watch, need_finish_num: 3, max_reward: 1, desc: '看3个视频' },
];

/** Three tasks whose ids follow `last`. */
export const newTasks = (last = 0) =>
  goals.map((goal, i) => ({
    task_id: `${last + 1 + i}`,
    ...goal,
    already_finish_num: 0,
    task_status: Status.Open,
  }));

function advance({ tasks }: Account, goal: Goal) {
  for (const task of tasks) {
    if (task.task_type !== goal || task.task_status !== Status.Open) continue;
    if (++task.already_finish_num === task.need_finish_num) task.task_status = Status.Claimable;
  }
}

export const claimable = ({ tasks }: Account) =>
  tasks.filter(task => task.task_status === Status.Claimable).length;

const taskOffer = ({ tasks }: Account) =>
  `task-${Number(tasks[0].task_id) + tasks.filter(task => task.task_status === Status.Done).length}`;

export const taskList = (account: Account): Answer => ({ ad_type: taskOffer(account), list: account.tasks });

export function claimTask(account: Account, task_id: string, ad_type: string): Answer {
  const task = account.tasks.find(each => each.task_id === task_id);
  if (task?.task_status === Status.Open) return '任务未完成';
  if (!task || task.task_status === Status.Done || ad_type !== taskOffer(account)) return CLAIMED;
  task.task_status = Status.Done;
  const reward = { cash: task.max_reward, gold: 5 };
  pay(account, reward);
  advance(account, Goal.Watch);
  if (account.tasks.every(each => each.task_status === Status.Done))
    account.tasks = newTasks(Number(account.tasks[2].task_id));
  return reward;
}

// The wheel, the streak and the new player's red packet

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
/** Where the wheel may stop. Not at ingots: the game has no picture for a reward of them alone. */
const wins = prizes.flatMap(({ reward_type }, i) => (reward_type === Prize.Gold ? [] : [`${i + 1}`]));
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

function draw(account: Account, id: string, ad_type: string): Answer {
  const { wheel } = account;
  if (wheel.missing > 0 || id !== wheel.win_id || ad_type !== wheelOffer(account)) return '抽奖次数不足';
  const { reward_type, reward_num } = prizes[Number(id) - 1];
  if (reward_type === Prize.Cash) pay(account, { cash: reward_num });
  if (reward_type === Prize.Gold) pay(account, { gold: reward_num });
  if (reward_type === Prize.Recorder) account.recorders += reward_num;
  if (reward_type === Prize.Looker) account.lookers += reward_num;
  if (reward_type === Prize.PaidOut) payOut(account, reward_num * 100);
  account.wheel = newWheel(wheel.draws + 1);
  advance(account, Goal.Watch);
  return { turntable_reward: { reward_type, reward_num } };
}

export const matchOffer = ({ match }: Account): Answer => match ?? '暂无连胜奖励';

function claimMatch(account: Account, ad_type: string): Answer {
  const { match } = account;
  if (match?.ad_type !== ad_type) return CLAIMED;
  account.match = undefined;
  pay(account, match);
  advance(account, Goal.Watch);
  return { match_reward: { cash: match.cash } };
}

export const redPacket = { max_cash: 66, ad_type: 'guide', auxiliary_type: 8 };

function openRedPacket(account: Account, ad_type: string): Answer {
  if (account.guide !== 1 || ad_type !== redPacket.ad_type) return CLAIMED;
  account.guide = 2;
  pay(account, { cash: redPacket.max_cash });
  return { lucky_red_reward: { cash: redPacket.max_cash } };
}

/** Claims by their `AuxiliaryType`; the gifts that no scene offers pay nothing. */
export function claimExtra(account: Account, type: number, id: string, ad_type: string): Answer {
  if (type === 2) return claimMatch(account, ad_type);
  if (type === 4) return draw(account, id, ad_type);
  if (type === 8) return openRedPacket(account, ad_type);
  return {};
}

/*
 * Tracks the progress of an account's three tasks and pays their rewards. `advance` turns an open
 * task claimable, `claimTask` turns a claimable one done, and once the whole set is done a new set
 * replaces it. `taskList` hands out the `ad_type` that `claimTask` expects back.
 */
import type { Account } from './account';
import { CLAIMED, type Outcome } from './replies';

export enum Goal {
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

/** Creates a new set of tasks. `last` is the id of the last task in the previous set. */
export const newTasks = (last = 0) =>
  goals.map((goal, i) => ({
    task_id: `${last + 1 + i}`,
    ...goal,
    already_finish_num: 0,
    task_status: Status.Open,
  }));

export function advance({ tasks }: Account, goal: Goal) {
  for (const task of tasks) {
    if (task.task_type !== goal || task.task_status !== Status.Open) continue;
    if (++task.already_finish_num === task.need_finish_num) task.task_status = Status.Claimable;
  }
}

export const claimable = ({ tasks }: Account) =>
  tasks.filter(task => task.task_status === Status.Claimable).length;

/**
 * Ids within a set are consecutive, so each claim changes the offer and the old `ad_type` stops
 * working. With tasks 4 to 6 and one of them done, the offer is `task-5`; the next set starts with
 * `task-7`.
 */
const taskOffer = ({ tasks }: Account) =>
  `task-${Number(tasks[0]!.task_id) + tasks.filter(task => task.task_status === Status.Done).length}`;

export const taskList = (account: Account): Outcome => ({ ad_type: taskOffer(account), list: account.tasks });

export function claimTask(account: Account, task_id: string, ad_type: string): Outcome {
  const task = account.tasks.find(each => each.task_id === task_id);
  if (task?.task_status === Status.Open) return '任务未完成';
  if (!task || task.task_status === Status.Done || ad_type !== taskOffer(account)) return CLAIMED;
  task.task_status = Status.Done;
  const reward = { cash: task.max_reward, gold: 5 };
  account.pay(reward);
  // A claim also counts as a watched video. After the last claim no task is open, so the new set
  // starts at zero.
  advance(account, Goal.Watch);
  if (account.tasks.every(each => each.task_status === Status.Done))
    account.tasks = newTasks(Number(account.tasks.at(-1)!.task_id));
  return reward;
}

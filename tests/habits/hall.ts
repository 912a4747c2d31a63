import type { Account } from '../../server/account';
import type { Core } from '../../server/core';
import { newTasks } from '../../server/tasks';
import { proto } from '../../src/protocol';
import { type Fields, type Habits, intercept } from './habits';

/** Changes the `data` of each JSON reply, including the one in a settlement. */
function changeData(server: Core, change: (data: Fields, code: number, account?: Account) => unknown): void {
  intercept(server, (send, { code }, { jsonResp, norvikSettleGameData }, { account }) => {
    const settlement = Object(norvikSettleGameData).jsonResp;
    const reply = Object(settlement ?? jsonResp);
    if (!reply.data) return send();
    const changed = { ...reply, data: change(reply.data, code, account) };
    send(settlement ? { norvikSettleGameData: { jsonResp: changed } } : { jsonResp: changed });
  });
}

/** Copies data. `replace` returns the new value for each key, or undefined to leave the key out. */
const copy = (data: Fields, replace: (value: unknown, key: string) => unknown): Fields =>
  JSON.parse(JSON.stringify(data, (key, value) => replace(value, key)));

/** Codes of the replies that need data from the platform. */
const platformReplies: number[] = [
  proto.AckGetUserInfo,
  proto.AckGetAdAward,
  proto.AckTaskList,
  proto.AckReceiveTask,
  proto.AckAuxiliaryReward,
  proto.AckTurntableInfo,
  proto.AckMatchRewardInfo,
  proto.AckExtractTarget,
  proto.AckExtractDashboard,
  proto.AckRecordExtract,
].map(({ code }) => code);

/** Codes of the replies that describe an offer. */
const offers: number[] = [proto.AckTurntableInfo.code, proto.AckMatchRewardInfo.code];

/** Habits of a server in the hall: rewards, tasks, the wheel, withdrawals. */
export const hallHabits: Habits<Core> = {
  'numbers as strings in the hall': server =>
    changeData(server, data => copy(data, value => (typeof value === 'number' ? `${value}` : value))),

  /** Leaves out everything that is empty or 0, except amounts of money. */
  'no zeros or empty values in the hall': server =>
    changeData(server, data =>
      copy(data, (value, key) => (value || key.startsWith('cash') ? value : undefined)),
    ),

  /** Replies to different requests may overtake each other. */
  'slow replies in the hall': (server, run) => {
    const latest = new Map<number, number>();
    intercept(server, (send, { code }, _fields, { account }) => {
      if (!platformReplies.includes(code)) return send();
      const now = performance.now();
      const next = (latest.get(code) ?? 0) + 2; // replies to equal requests arrive in order
      const time = Math.max(next, now + run.seconds(3) * 1000);
      latest.set(code, time);
      // A deal can use up an item in the meantime. An old number would stay on the table for the whole round.
      const current = () => (code === proto.AckGetUserInfo.code ? { watchHandNum: account?.lookers } : {});
      setTimeout(() => send(current()), time - now);
    });
  },

  'offers that have ended': (server, run) =>
    intercept(server, (send, { code }) => {
      const isRefused = offers.includes(code) && run.chance(0.5);
      send(isRefused ? { jsonResp: { code: -1, message: run.pick(['', '活动已结束']) } } : {});
    }),

  'results without offers': server =>
    changeData(server, data => copy(data, (value, key) => (key === 'auxiliary_Info' ? undefined : value))),

  /** The video after a lost round refunds half of the loss. */
  'partial refunds': server =>
    changeData(server, (data, code, account) => {
      const reward = account?.videoRewards.find(({ ad_type }) => ad_type === data.ad_type);
      if (code !== proto.NotSettlement.code || data.cash || !reward) return data;
      reward.cash = reward.paid = Number(data.video_cash) / 2;
      return { ...data, video_cash: reward.cash };
    }),

  /** Each task takes one round or video. New tasks sometimes replace the old ones. */
  'short tasks': (server, run) =>
    intercept(server, (send, { code }, _fields, { account }) => {
      for (const task of account?.tasks ?? []) task.need_finish_num = Math.max(1, task.already_finish_num);
      send();
      if (!account || code !== proto.AckTaskList.code || run.chance(0.8)) return;
      setTimeout(() => {
        account.tasks = newTasks(Number(account.tasks.at(-1)?.task_id));
      }, run.seconds(20) * 1000);
    }),

  'frequent spins': server =>
    intercept(server, (send, _type, _fields, { account }) => {
      if (account) account.wheel.missing = Math.min(account.wheel.missing, 1);
      send();
    }),
};

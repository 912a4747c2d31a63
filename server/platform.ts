/*
 * Maps the codes of hall requests to handlers that turn a decoded message and a visit into an
 * answer. Byte fields pass through `text` before they reach the functions for tasks, withdrawals,
 * rewards and the wheel. An object means success and a string is a refusal to show to the player.
 * The user's profile is built separately from the same visit, since it is not an entry of the map.
 */
import { proto } from '../src/protocol';
import { type Account, Guide } from './account';
import { on, type Request, text } from './messages';
import { checkRealName, needsRealName } from './realName';
import { claimExtra, matchOffer, redPacket } from './rewards';
import { claimSettlement } from './settlementWindow';
import { claimable, claimTask, taskList } from './tasks';
import { wheelCounts, wheelInfo } from './wheel';
import {
  dateText,
  otherWithdrawal,
  otherWithdrawals,
  withdraw,
  withdrawalLog,
  withdrawalTarget,
  withdrawalTiers,
} from './withdrawals';

/** Data, or a text that tells the player why not. */
export type Answer = object | string;

/** Who asks, and the address of his page, for links. */
export interface Visit {
  /**
   * Handlers change this account directly. It is required, so a login has to be established before
   * a handler runs.
   */
  account: Account;
  /**
   * Has no slash at the end, because the links add their own, as in `/head/`.
   */
  origin: string;
}

/** The requests of the hall. Those that answer with nothing belong to gifts that no scene offers. */
export const platform = new Map<number, Request<Visit, Answer>>([
  on(proto.ReqGetAdAward, ({ account }, { ad_type }) => claimSettlement(account, text(ad_type))),
  on(proto.ReqTaskList, ({ account }) => taskList(account)),
  on(proto.ReqReceiveTask, ({ account }, { task_id, ad_type }) =>
    claimTask(account, text(task_id), text(ad_type)),
  ),
  on(proto.ReqRecordExtract, ({ account }, { extract_id, extract_type }) =>
    withdraw(account, text(extract_id), text(extract_type)),
  ),
  on(proto.ReqScrollMsg, ({ origin }) => otherWithdrawals(origin)),
  on(proto.ReqExtractTarget, ({ account }) => withdrawalTarget(account)),
  on(proto.ReqExtractRecords, ({ account }) => withdrawalLog(account)),
  on(proto.ReqExtractDashboard, ({ account }) => withdrawalTiers(account)),
  on(proto.ReqCardRecorderInfo, () => ({})),
  on(proto.ReqDailyGiftInfo, () => ({})),
  on(proto.ReqFreeRedInfo, () => ({})),
  on(proto.ReqLevelGiftInfo, () => ({})),
  on(proto.ReqMatchRewardInfo, ({ account }) => matchOffer(account)),
  on(proto.ReqTurntableInfo, ({ account }) => wheelInfo(account)),
  on(proto.ReqAuxiliaryReward, ({ account }, { auxiliary_type, auxiliary_sub_id, ad_type }) =>
    claimExtra(account, auxiliary_type, text(auxiliary_sub_id), text(ad_type)),
  ),
  on(proto.ReqToast, () => ({})),
  on(proto.ReqCancelMatchReward, ({ account }) => {
    // Drops the pending offer. The empty object below still counts as success, whereas a string
    // would be a refusal.
    account.match = undefined;
    return {};
  }),
  on(proto.ReqNeedIdentity, needsRealName),
  on(proto.ReqConfmeConfig, () => ({ ysdk_flag: false })),
  on(proto.ReqVerifyIdentity, (_, request) => checkRealName(request)),
  on(proto.ReqExtractNotice, ({ origin }) => otherWithdrawal(origin)),
]);

/**
 * Balances are stored in hundredths, so cash of 6600 is reported as 66. Five rounds make a level:
 * after 13 rounds the player is 2 levels above `account.level` and at 60%. The two guide flags are
 * 1 and 1 before the red packet, 1 and 0 until the first round is over, then 0 and 0.
 */
export function userInfo({ account, origin }: Visit) {
  const { cash, gold, rounds, guide, created } = account;
  return {
    user_info: {
      cash_balance: cash / 100,
      gold_balance: gold,
      gold_balance_yuan: gold / 100,
      wechat_head_image_url: `${origin}/head/${account.head}`,
      wechat_nick_name: account.nickname,
      level: account.level + Math.floor(rounds / 5),
      level_percentage: `${(rounds % 5) * 20}%`,
      gender: '男',
      create_time: dateText(created),
      guide_flag: Number(guide !== Guide.Over),
      guide_first_flag: Number(guide === Guide.RedPacket),
      guide_flag_data: redPacket,
      user_agreement: `${origin}/user?package_name=com.ovem.tovra`,
      user_privacy_url: `${origin}/?package_name=com.ovem.tovra`,
      is_new_pattern: 1,
    },
    navigation_info: { turntable: wheelCounts(account), task: { task_count: claimable(account) } },
  };
}

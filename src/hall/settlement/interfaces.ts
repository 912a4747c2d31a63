import { Access, CODE } from '../../connection/interfaces';
import { IProcesser, IProto, protoRef, protoType } from '../../framework/index';
import { proto } from '../../protocol/index';
import type { PopupType } from '../../toolkit/interfaces';

// What the game server's platform is asked, by number. Every reply holds JSON. The codecs and the dealer of
// a message stand with the feature it serves.

// the reward for the video after a hand

@protoType(CODE(Access, 0x24))
export class IAdRewardReq extends IProto {
  /** What the last settlement has offered. */
  type!: string;
}

export interface AdReward {
  ad_type: string;
  /** In yuan. */
  cash: number;
  gold: number;
}

@protoRef(IAdRewardReq)
export class IAdRewardRes extends IProto {
  data?: AdReward;
  value!: proto.AckGetAdAward;
}

// tasks

@protoType(CODE(Access, 0x25))
export class IReqTask extends IProto {}

@protoRef(IReqTask)
export class IResTaskProto extends IProto {
  value!: proto.AckTaskList;
}

@protoType(CODE(Access, 0x26))
export class ITaskRewardReq extends IProto {
  taskId!: string;
}

@protoRef(ITaskRewardReq)
export class TaskRewardResProto extends IProto {
  value!: proto.AckReceiveTask;
}

// withdrawal

/** Withdraws an amount. */
@protoType(CODE(Access, 0x2a))
export class IRecordExtractReq extends IProto {
  extract_id!: string;
  extract_type!: string;
}

@protoRef(IRecordExtractReq)
export class IRecordExtractRes extends IProto {
  data!: proto.AckRecordExtract;
}

/** Asks for lines for the marquees. */
@protoType(CODE(Access, 0x2b))
export class INorvikScorllReq extends IProto {}

@protoRef(INorvikScorllReq)
export class INorvikScorllRes extends IProto {
  value!: proto.AckScrollMsg;
}

/** Asks how far the next withdrawal is. */
@protoType(CODE(Access, 0x2c))
export class IExtractTargetReq extends IProto {}

@protoRef(IExtractTargetReq)
export class IExtractTragetRes extends IProto {
  data!: proto.AckExtractTarget;
}

/** Asks for the own withdrawals so far. */
@protoType(CODE(Access, 0x2d))
export class IExtractLogReqProto extends IProto {}

@protoRef(IExtractLogReqProto)
export class IExtractLogResProto extends IProto {
  value!: proto.AckExtractRecords;
}

/** Asks for the amounts that can be withdrawn. */
@protoType(CODE(Access, 0x2e))
export class IExtractReq extends IProto {}

@protoRef(IExtractReq)
export class IExtractRes extends IProto {
  data!: proto.AckExtractDashboard;
}

/** Asks for a banner about somebody's withdrawal. */
@protoType(CODE(Access, 0x49))
export class IWithdrawProto extends IProto {
  postion!: string;
}

@protoRef(IWithdrawProto)
export class IWithdrawResProto extends IProto {
  ackMsg!: proto.AckExtractNotice;
}

// gifts

@protoType(CODE(Access, 0x2f))
export class ICardRecorderReq extends IProto {}

@protoRef(ICardRecorderReq)
export class ICardRecorderRes extends IProto {
  data!: proto.AckCardRecorderInfo;
}

@protoType(CODE(Access, 0x30))
export class IDailyGifgReq extends IProto {}

@protoRef(IDailyGifgReq)
export class IDailyGiftRes extends IProto {
  data!: proto.AckDailyGiftInfo;
}

@protoType(CODE(Access, 0x31))
export class IFreeRedProto extends IProto {}

@protoRef(IFreeRedProto)
export class IFreeRedResProto extends IProto {
  value!: proto.AckFreeRedInfo;
}

@protoType(CODE(Access, 0x32))
export class ILevelRewardProto extends IProto {}

@protoRef(ILevelRewardProto)
export class ILevelRewardResProto extends IProto {
  value!: proto.AckLevelGiftInfo;
}

@protoType(CODE(Access, 0x38))
export class IFunToastReqProto extends IProto {}

@protoRef(IFunToastReqProto)
export class IFunToastResProto extends IProto {
  value!: proto.AckToast;
}

// offers

@protoType(CODE(Access, 0x33))
export class IWinRepeatedlyProto extends IProto {}

@protoRef(IWinRepeatedlyProto)
export class IWinRepeatedlyResProto extends IProto {
  value!: proto.AckMatchRewardInfo;
}

@protoType(CODE(Access, 0x34))
export class ITurnTableProto extends IProto {}

@protoRef(ITurnTableProto)
export class ITurnTableResProto extends IProto {
  value!: proto.AckTurntableInfo;
}

/** The player does without the reward for his win streak. */
@protoType(CODE(Access, 0x3a))
export class IMRewardGiveUpProto extends IProto {}

@protoRef(IMRewardGiveUpProto)
export class IMRewardGiveUpResProto extends IProto {
  value!: proto.AckCancelMatchReward;
}

// the claim that all gifts and offers share

export const { AuxiliaryType } = proto;
export type AuxiliaryType = proto.AuxiliaryType;

@protoType(CODE(Access, 0x35))
export class IAuxiliaryProto extends IProto {
  type!: AuxiliaryType;
  /** As the server has given it with the offer. */
  ad_type!: string;
  /** The prize of the turntable; empty for all else. */
  auxiliary_sub_id!: string;
}

@protoRef(IAuxiliaryProto)
export class IAuxiliaryResProto extends IProto {
  value!: proto.AckAuxiliaryReward;
}

/** An amount as the platform writes it. */
export type Amount = number | string;

/** What a claim has brought. Each kind of claim has some of these. */
export interface AwardEntry {
  /** In yuan. */
  cash?: Amount;
  gold?: Amount;
  card_recorder?: Amount;
  /** Looks at the bottom cards. */
  watch_hand?: Amount;
  reward_num?: Amount;
  reward_type?: Amount;
}

export type AwardKey =
  | 'daily_gift_reward'
  | 'free_red_reward'
  | 'match_reward'
  | 'watch_videos_reward'
  | 'lucky_red_reward'
  | 'card_recorder_reward'
  | 'turntable_reward'
  | 'level_gift';

/** All awards of a claim, and gold on top of them. */
export type Awards = { gold?: Amount } & { [K in AwardKey]?: AwardEntry | null };

/** Pays out one kind of award. */
export abstract class IAuxiliaryAward {
  abstract readonly key: AwardKey;
  /** The balances have changed. */
  abstract readonly getUserInfo: boolean;
  /** Given all awards before its own entry. */
  abstract SetOrgionData(data: Awards): void;
  abstract dealData(entry: AwardEntry): void;
}

// after a settlement

/** Pays out the reward for the video after a hand. */
export abstract class IAdRewardBus extends IProcesser<AdReward> {
  /** What the last settlement has offered; a claim names it. */
  abstract type: string;
}

/** Opens what a settlement offers. The offers are registered under it too, each with its key. */
export abstract class IFinishDialogBus {
  abstract readonly key: string;
  abstract Process(data: object): void;
}

/** The pop-up that belongs to a key of the offers. */
export abstract class IFinishPopKeyUIBinder {
  abstract getView(key: string): PopupType | undefined;
}

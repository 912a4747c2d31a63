import type { PlatformText } from '../../connection';
import { IProcesser, IProto, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { PopupType } from '../../toolkit';
import type { Amount } from '../rewards/interfaces';

// the video after a round, which makes a gain larger and a loss smaller

@protoType(proto.ReqGetAdAward.code)
export class IAdRewardReq extends IProto {
  /** What the last settlement has offered. */
  type!: string;
}

export interface AdReward {
  ad_type?: PlatformText;
  /** In yuan. */
  cash?: Amount;
  gold?: Amount;
}

@protoRef(IAdRewardReq)
export class IAdRewardRes extends IProto {
  data?: AdReward;
  value!: proto.AckGetAdAward;
}

/** Pays out the reward for the video after a round. */
export abstract class IAdRewardBus extends IProcesser<AdReward> {
  /** What the last settlement has offered; a claim names it. */
  abstract type: string;
}

// what else a settlement offers

/** Opens what a settlement offers. The offers are registered under it too, each with its key. */
export abstract class IFinishDialogBus {
  abstract readonly key: string;
  abstract Process(data: object): void;
}

/** The pop-up that belongs to a key of the offers. */
export abstract class IFinishPopKeyUIBinder {
  abstract getView(key: string): PopupType | undefined;
}

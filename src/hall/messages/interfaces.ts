import { Access, CODE } from '../../connection/interfaces';
import { IProcesser, IProto, protoRef, protoType } from '../../framework';
import type { proto } from '../../protocol';

/** Asks for lines for the marquees. */
@protoType(CODE(Access, 0x2b))
export class INorvikScorllReq extends IProto {}

/** Asks how far the next withdrawal is. */
@protoType(CODE(Access, 0x2c))
export class IExtractTargetReq extends IProto {}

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

/** Pays out the reward. */
export abstract class IAdRewardBus extends IProcesser<AdReward> {
  /** What the last settlement has offered; a claim names it. */
  abstract type: string;
}

/** Opens what a settlement offers. The offers are registered under it too, each with its key. */
export abstract class IFinishDialogBus {
  abstract readonly key: string;
  abstract Process(data: object): void;
}

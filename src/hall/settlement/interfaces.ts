import type { PlatformNumber, PlatformText } from '../../connection';
import { IProcesser, IProto, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { PopupType } from '../../toolkit';

// the reward for watching a video after a round

@protoType(proto.ReqGetAdAward.code)
export class IAdRewardReq extends IProto {
  /** The `ad_type` of the last settlement. */
  type!: string;
}

export interface AdReward {
  ad_type?: PlatformText;
  /** Amount of cash in yuan. */
  cash?: PlatformNumber;
  gold?: PlatformNumber;
}

@protoRef(IAdRewardReq)
export class IAdRewardRes extends IProto {
  data?: AdReward;
  value!: proto.AckGetAdAward;
}

/** Handles the reward for the video after a round. */
export abstract class IAdRewardBus extends IProcesser<AdReward> {
  /** The `ad_type` of the last settlement. */
  abstract type: string;
}

// other offers after a round

/** Handles the server's offers after a round. */
export abstract class IFinishDialogBus {
  abstract readonly key: string;
  abstract Process(data: object): void;
}

/** Finds the pop-up for an offer. */
export abstract class IFinishPopKeyUIBinder {
  abstract getView(key: string): PopupType | undefined;
}

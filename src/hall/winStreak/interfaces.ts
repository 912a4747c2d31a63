import type { PlatformText } from '../../connection';
import { IModel, IProcesser1, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpView } from '../../toolkit';

// the offer

@protoType(proto.ReqMatchRewardInfo.code)
export class IWinRepeatedlyProto extends IProto {}

@protoRef(IWinRepeatedlyProto)
export class IWinRepeatedlyResProto extends IProto {
  value!: proto.AckMatchRewardInfo;
}

/** The offer as the server describes it; amounts are in yuan. */
export interface MatchReward {
  ad_type?: PlatformText;
  cash?: number;
  max_cash?: number;
}

export abstract class IWinRepeatedlyModel extends IModel {
  /** What the server offers at present; the claim names it. */
  adType?: string;
  /** The video of this offer was watched to its end. */
  abstract videoComplete: boolean;
  /** Takes what the settlement offers: the win streak under "game", the wheel under "table_info". */
  abstract onSettlement(stlData: { game?: unknown; table_info?: unknown }): void;
  /** Whether the reward may be offered after this round. */
  abstract readonly enablePop: boolean;
}

export abstract class IWinRepeatedlyHandler {
  /** Asks the server for the offer, and opens its window. */
  abstract reqRedPacketData(openWindow?: boolean): void;
  abstract onGetPacketData(data: MatchReward): void;
}

// its window

/** The reward for a row of wins. */
export abstract class WinRepeatedlyPopView extends IPopUpView {}

/** Amounts are in yuan. */
export interface IWinRepeatedlyUIModel extends IModel {
  moneyReward: number;
  /** The most that the red packet can hold. */
  maxReward: number;
}

export abstract class IWinRepeatedlyUIView extends IViewModel {
  abstract set maxReward(v: string);
}

export abstract class IWinRepeatedlyUIBus extends IProcesser1<IWinRepeatedlyUIView, IWinRepeatedlyUIModel> {}

/** The player does without the reward for his win streak. */
@protoType(proto.ReqCancelMatchReward.code)
export class IMRewardGiveUpProto extends IProto {}

@protoRef(IMRewardGiveUpProto)
export class IMRewardGiveUpResProto extends IProto {
  value!: proto.AckCancelMatchReward;
}

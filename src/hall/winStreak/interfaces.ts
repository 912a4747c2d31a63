import type { PlatformNumber, PlatformText } from '../../connection';
import { IModel, IProcesser1, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpView } from '../../toolkit';

// offer

@protoType(proto.ReqMatchRewardInfo.code)
export class IWinRepeatedlyProto extends IProto {}

@protoRef(IWinRepeatedlyProto)
export class IWinRepeatedlyResProto extends IProto {
  value!: proto.AckMatchRewardInfo;
}

/** The server's offer for a win streak. All amounts are in yuan. */
export interface MatchReward {
  ad_type?: PlatformText;
  cash?: PlatformNumber;
  max_cash?: PlatformNumber;
}

export abstract class IWinRepeatedlyModel extends IModel {
  /** Identifies the server's offer. Undefined until the offer has arrived, and after a claim. */
  adType?: string;
  /** Whether the player watched the whole video. */
  abstract videoComplete: boolean;
  /** Reads the server's offers after a round: `game` for the win streak, `table_info` for the wheel. */
  abstract onSettlement(stlData: { game?: unknown; table_info?: unknown }): void;
  /** Whether the reward may be offered after this round. */
  abstract readonly enablePop: boolean;
}

export abstract class IWinRepeatedlyHandler {
  /** Requests the server's offer for a win streak. */
  abstract reqRedPacketData(openWindow?: boolean): void;
  abstract onGetPacketData(data: MatchReward): void;
}

// window

/** Pop-up that offers the win streak reward. */
export abstract class WinRepeatedlyPopView extends IPopUpView {}

/** The offered amounts, in yuan. */
export interface IWinRepeatedlyUIModel extends IModel {
  moneyReward: number;
  /** Maximum amount in the red packet. Undefined until the offer has arrived. */
  maxReward?: number;
}

export abstract class IWinRepeatedlyUIView extends IViewModel {
  abstract set maxReward(v: string);
}

export abstract class IWinRepeatedlyUIBus extends IProcesser1<IWinRepeatedlyUIView, IWinRepeatedlyUIModel> {}

/** Forfeits the win streak reward. */
@protoType(proto.ReqCancelMatchReward.code)
export class IMRewardGiveUpProto extends IProto {}

@protoRef(IMRewardGiveUpProto)
export class IMRewardGiveUpResProto extends IProto {
  value!: proto.AckCancelMatchReward;
}

// Unused: contracts for the gift windows, their requests and their cooldowns.

import type { PlatformNumber, PlatformText } from '../../../connection';
import {
  ICollectionView,
  type IId,
  IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  IProto,
  IViewModel,
  protoRef,
  protoType,
} from '../../../framework';
import { proto } from '../../../protocol';
import { IListBus } from '../../../toolkit';
import { type ILevelItemModel, type ILevelRewardModel, ILevelRewardProto } from '../interfaces';

// gifts with a limited number of claims per day

@protoType(proto.ReqCardRecorderInfo.code)
export class ICardRecorderReq extends IProto {}

@protoRef(ICardRecorderReq)
export class ICardRecorderRes extends IProto {
  data!: proto.AckCardRecorderInfo;
}

@protoType(proto.ReqDailyGiftInfo.code)
export class IDailyGifgReq extends IProto {}

@protoRef(IDailyGifgReq)
export class IDailyGiftRes extends IProto {
  data!: proto.AckDailyGiftInfo;
}

// gifts offered after a round

export interface ILuckyRedPacketModel extends IModel {
  /** Highest possible reward in yuan. */
  maxMoneyReward: number;
  /** The player's cash balance in yuan. */
  ownedMoney: number;
}

export abstract class ILuckyRedPacketView extends IViewModel {
  abstract set moneyMaxRewardDes(v: string);
  abstract set ownedMoneyDes(v: string);
}

export abstract class ILuckyRedPacketBus extends IProcesser1<ILuckyRedPacketView, ILuckyRedPacketModel> {
  abstract ad_type?: PlatformText;
  abstract onGameOver(data: { max_cash?: PlatformNumber; ad_type?: PlatformText }): void;
}

/** The server's offer of gold ingots. */
export interface IDiamondVideoModel extends IModel {
  diamondMax: number;
  ownedDiamond: number;
}

export abstract class IDiamondVideoView extends IViewModel {
  abstract set maxDiamondValue(v: number);
  abstract set ownedDiamondValue(v: number);
}

export abstract class IDiamondVideoBus extends IProcesser1<IDiamondVideoView, IDiamondVideoModel> {
  abstract onGameOver(data: { max_gold?: PlatformNumber; ad_type?: PlatformText }): void;
  abstract ad_type?: PlatformText;
}

// the red packet for staying online

@protoType(proto.ReqFreeRedInfo.code)
export class IFreeRedProto extends IProto {}

@protoRef(IFreeRedProto)
export class IFreeRedResProto extends IProto {
  value!: proto.AckFreeRedInfo;
}

export abstract class IFreeRedEnvelopeModel extends IModel {
  /** The player's cash balance in yuan. */
  ownedMoney?: number;
  leftSecond?: number;
  adType?: PlatformText;
  /** Highest possible reward in yuan. */
  maxCash?: number;
}

export abstract class IFreeRedEnvelopeView extends IViewModel {
  abstract set maxMoneyReward(v: string);
  abstract set ownedMoney(v: string);
  abstract set leftTime(v: string);
  /** Whether the countdown is over and the red packet can be claimed. */
  abstract set isReady(v: boolean);
}

export abstract class IFreeRedEnvelopeBus extends IProcesser1<IFreeRedEnvelopeView, IFreeRedEnvelopeModel> {}

export abstract class IFreeRedOpenHandler {
  abstract openHandler(): void;
}

/** Opens the red packet automatically when its countdown is over. */
export abstract class IFreeRedEnvelopePop {
  abstract setLeftTime(seconds?: number): void;
  abstract onEnterLobby(): void;
}

export abstract class IRedCountDownView extends IViewModel {
  abstract set leftTime(v: string);
  /** Whether the countdown covers the button. */
  abstract set cdLayerState(v: boolean);
  abstract set playAni(v: boolean);
}

/** The countdown on the button that opens the red packet. */
export abstract class IRedCountDownBus extends IProcesser<{ leftSecond: number }> {
  abstract get isCdState(): boolean;
  abstract onUIRegister(): void;
}

// rewards for the player's level

@protoRef(ILevelRewardProto)
export class ILevelRewardResProto extends IProto {
  value!: proto.AckLevelGiftInfo;
}

/** The cooldown between videos that earn level rewards. */
export abstract class ILevelRewardState {
  abstract get isCdState(): boolean;
  abstract setLeftTime(leftSecond?: number): void;
  abstract onUiRegister(): void;
}

export abstract class ILevelRewardEntryBtn extends IViewModel {
  abstract set aniState(v: boolean);
}

export abstract class ILevelRewardView extends IViewModel {
  /** Progress towards the next level, as a fraction from 0 to 1. */
  abstract set progress(v: number);
  abstract set progressPercent(v: string);
  abstract set upLevelDes(v: string);
  /** Whether the player has reached the highest level. */
  abstract set updLevelState(v: boolean);
  abstract set currentLevel(v: string);
  abstract set listData(v: ILevelItemModel[]);
}

export abstract class ILevelRewardBus extends IProcesser1<ILevelRewardView, ILevelRewardModel> {}

export interface ILevelRewardItemView extends IViewModel {
  set type(v: number);
  set rewardDes(v: string);
  set additionDes(v: string);
}

export abstract class ILevelRewardListView
  extends ICollectionView<ILevelRewardItemView>
  implements INewable<ILevelRewardItemView>
{
  abstract New(): ILevelRewardItemView;
  abstract Add(item: ILevelRewardItemView): void;
}

export abstract class ILevelRewardListBus extends IListBus<ILevelItemModel> {}

export abstract class ILevelRewardItemBus extends IProcesser1<ILevelItemModel, ILevelRewardItemView> {}

// cooldowns

export interface IcdModel extends IModel, IId {
  /** Id of the gift. 1: daily gift, 2: card counters. */
  id: number;
  /** Remaining cooldown, in seconds. */
  cd: number;
  /** Number of times the gift can still be claimed. */
  times: number;
}

export abstract class IcdView extends IViewModel implements IId {
  abstract id: number;
  abstract set cd(v: number);
  abstract set times(v: number);
}

export abstract class IcdBus extends IProcesser<IcdModel> {
  abstract getleftCd(id: number): number;
  abstract getleftTimes(id: number): number;
}

export abstract class ICdViewBus extends IProcesser1<IcdModel, IcdView> {}

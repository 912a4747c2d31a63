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
} from '../../framework';
import { proto } from '../../protocol';
import { IListBus, IPopUpView } from '../../toolkit';
import type { Amount } from '../rewards/interfaces';

// card counters

/** The card counters that the player owns; unknown until the server has told. */
export abstract class IRecorderButton extends IModel {
  count?: number;
}

export abstract class IRecorderButtonView extends IViewModel {
  abstract set recorderCount(v: string);
}

export abstract class IRecorderButtonBus extends IProcesser<IRecorderButton> {}

// waiting times

/** When a gift can be taken again, by the number of its button. */
export abstract class IcdModel extends IModel implements IId {
  abstract id: number;
  /** Seconds left. */
  abstract cd: number;
  /** How often it can still be taken. */
  abstract times: number;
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

// Spare from here on: a settlement or a button can offer these gifts, but no scene has their windows.

// gifts that can be claimed some times a day

export abstract class IGiftView extends IViewModel {
  abstract set leftTimes(v: string);
  /** The button of the video can be used while claims are left. */
  abstract updateAdBtnState(times: Amount): void;
}

export abstract class CardRecorderPopView extends IPopUpView {}

@protoType(proto.ReqCardRecorderInfo.code)
export class ICardRecorderReq extends IProto {}

@protoRef(ICardRecorderReq)
export class ICardRecorderRes extends IProto {
  data!: proto.AckCardRecorderInfo;
}

/** What the server says about such a gift. */
export interface CardRecorderOffer {
  reward_num: Amount;
  /** Claims left today. */
  surplus_times: Amount;
  /** Goes back with the claim. */
  ad_type?: string;
}

export abstract class ICardRecorder extends IModel {
  /** Card counters for one claim. */
  abstract itemNum: Amount;
  abstract leftTimes: Amount;
}

export abstract class ICardRecorderView extends IGiftView {
  abstract set itemNum(v: string);
}

export abstract class ICardRecorderBus extends IProcesser<ICardRecorder> {
  abstract adType?: string;
  /** A settlement offers it. */
  abstract openCardRecord(data: CardRecorderOffer): void;
}

export abstract class DailyPopView extends IPopUpView {}

@protoType(proto.ReqDailyGiftInfo.code)
export class IDailyGifgReq extends IProto {}

@protoRef(IDailyGifgReq)
export class IDailyGiftRes extends IProto {
  data!: proto.AckDailyGiftInfo;
}

export interface DailyOffer extends Omit<CardRecorderOffer, 'reward_num'> {
  /** What one claim brings. */
  list?: { reward_type: number; reward_num: Amount }[];
}

export abstract class IDaily extends IModel {
  abstract freeTimes: Amount;
}

export abstract class IDailyView extends IGiftView {}

export abstract class IDailyViewBus extends IProcesser<IDaily> {
  abstract adType?: string;
  /** A settlement offers it. */
  abstract openDaily(data: DailyOffer): void;
  abstract setViewData(
    array: DailyOffer['list'],
    surplus_times: DailyOffer['surplus_times'],
    ad_type: DailyOffer['ad_type'],
  ): void;
}

// gifts that follow a round

export abstract class LuckyRedPacketPopView extends IPopUpView {}

export abstract class ILuckyRedPacketModel extends IModel {
  /** In yuan. */
  abstract maxMoneyReward: number;
  abstract ownedMoney: number;
}

export abstract class ILuckyRedPacketView extends IViewModel {
  abstract set moneyMaxRewardDes(v: string);
  abstract set ownedMoneyDes(v: string);
}

export abstract class ILuckyRedPacketBus extends IProcesser1<ILuckyRedPacketView, ILuckyRedPacketModel> {
  abstract ad_type?: string;
  abstract onGameOver(data: { max_cash: number; ad_type: string }): void;
}

export abstract class DiamondVideoPop extends IPopUpView {}

/** Gold ingots for a video. */
export abstract class IDiamondVideoModel extends IModel {
  abstract diamondMax: number;
  abstract ownedDiamond: number;
}

export abstract class IDiamondVideoView extends IViewModel {
  abstract set maxDiamondValue(v: number);
  abstract set ownedDiamondValue(v: number);
}

export abstract class IDiamondVideoBus extends IProcesser1<IDiamondVideoView, IDiamondVideoModel> {
  abstract onGameOver(data: { max_gold: number; ad_type: string }): void;
  abstract ad_type?: string;
}

// the envelope for those who have been online long enough

export abstract class FreeRedEnvelopePopView extends IPopUpView {}

@protoType(proto.ReqFreeRedInfo.code)
export class IFreeRedProto extends IProto {}

@protoRef(IFreeRedProto)
export class IFreeRedResProto extends IProto {
  value!: proto.AckFreeRedInfo;
}

export abstract class IFreeRedEnvelopeModel extends IModel {
  /** In yuan, like `maxCash`. */
  ownedMoney?: number;
  leftSecond?: number;
  adType?: string;
  maxCash?: number;
}

export abstract class IFreeRedEnvelopeView extends IViewModel {
  abstract set maxMoneyReward(v: string);
  abstract set ownedMoney(v: string);
  abstract set leftTime(v: string);
  /** Its button can be used when the time is over. */
  abstract set isReady(v: boolean);
}

export abstract class IFreeRedEnvelopeBus extends IProcesser1<IFreeRedEnvelopeView, IFreeRedEnvelopeModel> {}

export abstract class IFreeRedOpenHandler {
  abstract openHandler(): void;
}

/** Opens the envelope by itself when the wait is over. */
export abstract class IFreeRedEnvelopePop {
  abstract setLeftTime(seconds?: number): void;
  abstract onEnterLobby(): void;
}

export abstract class IRedCountDownView extends IViewModel {
  abstract set leftTime(v: string);
  /** Whether the time covers the button. */
  abstract set cdLayerState(v: boolean);
  abstract set playAni(v: boolean);
}

/** The time on the button of the envelope. */
export abstract class IRedCountDownBus extends IProcesser<{ leftSecond: number }> {
  abstract get isCdState(): boolean;
  abstract onUIRegister(): void;
}

// rewards for the player's level, which rises with the videos that he watches

export abstract class LevelRewardPop extends IPopUpView {}

@protoType(proto.ReqLevelGiftInfo.code)
export class ILevelRewardProto extends IProto {}

@protoRef(ILevelRewardProto)
export class ILevelRewardResProto extends IProto {
  value!: proto.AckLevelGiftInfo;
}

/** A privilege of a level; `type` 0 to 3 says which. */
export abstract class ILevelItemModel extends IModel {
  abstract type: number;
  value?: Amount;
}

export abstract class ILevelRewardModel extends IModel {
  currentLevel?: number;
  /** Videos from this level to the next. */
  need_watch_num?: number;
  already_watch_num?: number;
  isMaxLevel?: boolean;
  privilegeItems?: ILevelItemModel[];
  abstract ad_type: string;
  /** Seconds between two videos. */
  how_often?: number;
}

export abstract class ILevelRewardHandler {
  /** The level last reported; -1 before that. */
  abstract readonly level: number;
  /** Asks the server. */
  abstract update(): void;
  abstract openWindow(): void;
  abstract reqLevelReward(): void;
  abstract updateLevel(val: number): void;
}

/** Whether the next video has to be waited for. */
export abstract class ILevelRewardState {
  abstract get isCdState(): boolean;
  abstract setLeftTime(leftSecond?: number): void;
  abstract onUiRegister(): void;
}

export abstract class ILevelRewardEntryBtn extends IViewModel {
  abstract set aniState(v: boolean);
}

export abstract class ILevelRewardView extends IViewModel {
  /** 0 to 1. */
  abstract set progress(v: number);
  abstract set progressPercent(v: string);
  abstract set upLevelDes(v: string);
  /** Whether there is no higher level. */
  abstract set updLevelState(v: boolean);
  abstract set currentLevel(v: string);
  abstract set listData(v: ILevelItemModel[]);
}

export abstract class ILevelRewardBus extends IProcesser1<ILevelRewardView, ILevelRewardModel> {}

export abstract class ILevelRewardItemView extends IViewModel {
  abstract set type(v: number);
  abstract set rewardDes(v: string);
  abstract set additionDes(v: string);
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

import { type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IPopUpView } from '../../toolkit';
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
export interface IcdModel extends IModel, IId {
  id: number;
  /** Seconds left. */
  cd: number;
  /** How often it can still be taken. */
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

// what a settlement or a button can offer; no scene has these windows yet, and what fills them is spare

export abstract class LuckyRedPacketPopView extends IPopUpView {}

/** Gold ingots for a video. */
export abstract class DiamondVideoPop extends IPopUpView {}

/** For those who have been online long enough. */
export abstract class FreeRedEnvelopePopView extends IPopUpView {}

export abstract class CardRecorderPopView extends IPopUpView {}

/** What the server says about a gift that can be claimed some times a day. */
export interface CardRecorderOffer {
  reward_num: Amount;
  /** Claims left today. */
  surplus_times: Amount;
  /** Goes back with the claim. */
  ad_type?: string;
}

export interface ICardRecorder extends IModel {
  /** Card counters for one claim. */
  itemNum: Amount;
  leftTimes: Amount;
}

export abstract class ICardRecorderBus extends IProcesser<ICardRecorder> {
  abstract adType?: string;
  /** A settlement offers it. */
  abstract openCardRecord(data: CardRecorderOffer): void;
}

export abstract class DailyPopView extends IPopUpView {}

export interface DailyOffer extends Omit<CardRecorderOffer, 'reward_num'> {
  /** What one claim brings. */
  list?: { reward_type: number; reward_num: Amount }[];
}

export interface IDaily extends IModel {
  freeTimes: Amount;
}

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

/** Rewards for the player's level, which rises with the videos that he watches. */
export abstract class LevelRewardPop extends IPopUpView {}

export abstract class ILevelRewardHandler {
  /** The level last reported; -1 before that. */
  abstract readonly level: number;
  /** Asks the server. */
  abstract update(): void;
  abstract openWindow(): void;
  abstract reqLevelReward(): void;
  abstract updateLevel(val: number): void;
}

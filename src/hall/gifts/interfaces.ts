import type { PlatformNumber, PlatformText } from '../../connection';
import { IModel, IProcesser, IProto, IViewModel, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpView } from '../../toolkit';

// card counters

export abstract class IRecorderButton extends IModel {
  /** Number of card counters that the player owns. Undefined until the server has sent the number. */
  count?: number;
}

export abstract class IRecorderButtonView extends IViewModel {
  abstract set recorderCount(v: string);
}

export abstract class IRecorderButtonBus extends IProcesser<IRecorderButton> {}

// gifts that the server offers with the settlement of a round

export abstract class LuckyRedPacketPopView extends IPopUpView {}

/** Offers gold ingots for watching a video. */
export abstract class DiamondVideoPop extends IPopUpView {}

/** Offers a red packet for staying online. */
export abstract class FreeRedEnvelopePopView extends IPopUpView {}

/** The window of a gift with a limited number of claims per day. */
export abstract class IGiftView extends IViewModel {
  abstract set leftTimes(v: string);
  /** `times` is the number of claims left. */
  abstract updateAdBtnState(times: number): void;
}

export abstract class CardRecorderPopView extends IPopUpView {}

export abstract class ICardRecorderView extends IGiftView {
  abstract set itemNum(v: string);
}

/** The server's offer of card counters. */
export interface CardRecorderOffer {
  reward_num?: PlatformNumber;
  /** Number of claims left today. */
  surplus_times?: PlatformNumber;
  /** Identifies the server's offer. The claim must contain this value. */
  ad_type?: PlatformText;
}

export interface ICardRecorder extends IModel {
  /** Number of card counters that the player receives for each claim. */
  itemNum?: PlatformNumber;
  leftTimes?: PlatformNumber;
}

export abstract class ICardRecorderBus extends IProcesser<ICardRecorder> {
  abstract adType?: PlatformText;
  /** Opens the window for an offer that the server has sent with the settlement. */
  abstract openCardRecord(data: CardRecorderOffer): void;
}

export abstract class DailyPopView extends IPopUpView {}

export abstract class IDailyView extends IGiftView {}

export interface DailyOffer extends Omit<CardRecorderOffer, 'reward_num'> {
  /** The rewards that the player receives for one claim. */
  list?: { reward_type?: PlatformNumber; reward_num?: PlatformNumber }[] | null;
}

export interface IDaily extends IModel {
  freeTimes?: PlatformNumber;
}

export abstract class IDailyViewBus extends IProcesser<IDaily> {
  abstract adType?: PlatformText;
  /** Opens the window for an offer that the server has sent with the settlement. */
  abstract openDaily(data: DailyOffer): void;
  abstract setViewData(
    array: DailyOffer['list'],
    surplus_times: DailyOffer['surplus_times'],
    ad_type: DailyOffer['ad_type'],
  ): void;
}

// rewards for the player's level

/** Offers rewards for the player's level. The player reaches new levels by watching videos. */
export abstract class LevelRewardPop extends IPopUpView {}

export abstract class ILevelRewardHandler {
  /** The player's last known level, or -1 if the level is unknown. */
  abstract readonly level: number;
  /** Asks the server for the player's level and the privileges that come with it. */
  abstract update(): void;
  abstract openWindow(): void;
  abstract reqLevelReward(): void;
  abstract updateLevel(val: number): void;
}

@protoType(proto.ReqLevelGiftInfo.code)
export class ILevelRewardProto extends IProto {}

/** A privilege that comes with the player's level. `type` is a number from 0 to 3. */
export interface ILevelItemModel extends IModel {
  type: number;
  value?: PlatformText;
}

export abstract class ILevelRewardModel extends IModel {
  currentLevel?: number;
  /** Number of videos that the player has to watch to get from this level to the next. */
  need_watch_num?: number;
  already_watch_num?: number;
  isMaxLevel?: boolean;
  privilegeItems?: ILevelItemModel[];
  abstract ad_type: string;
  /** Minimum number of seconds between two videos. */
  how_often?: number;
}

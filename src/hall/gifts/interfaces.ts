import type { PlatformNumber, PlatformText } from '../../connection';
import { type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IPopUpView } from '../../toolkit';

// card counters

/** Number of card counters that the player owns; undefined until the server has sent it. */
export abstract class IRecorderButton extends IModel {
  count?: number;
}

export abstract class IRecorderButtonView extends IViewModel {
  abstract set recorderCount(v: string);
}

export abstract class IRecorderButtonBus extends IProcesser<IRecorderButton> {}

// cooldowns

/** Cooldown of a gift. The id is the number of its button. */
export interface IcdModel extends IModel, IId {
  id: number;
  /** Seconds left. */
  cd: number;
  /** Claims left. */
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

// gifts offered by a settlement or a button; no scene has their windows yet, and their code is in `spare`

export abstract class LuckyRedPacketPopView extends IPopUpView {}

/** Gold ingots for a video. */
export abstract class DiamondVideoPop extends IPopUpView {}

/** A reward for staying online. */
export abstract class FreeRedEnvelopePopView extends IPopUpView {}

export abstract class CardRecorderPopView extends IPopUpView {}

/** The server's data for a gift with a limited number of claims per day. */
export interface CardRecorderOffer {
  reward_num?: PlatformNumber;
  /** Claims left today. */
  surplus_times?: PlatformNumber;
  /** Sent back with the claim. */
  ad_type?: PlatformText;
}

export interface ICardRecorder extends IModel {
  /** Card counters per claim. */
  itemNum?: PlatformNumber;
  leftTimes?: PlatformNumber;
}

export abstract class ICardRecorderBus extends IProcesser<ICardRecorder> {
  abstract adType?: PlatformText;
  /** Called when a settlement offers the gift. */
  abstract openCardRecord(data: CardRecorderOffer): void;
}

export abstract class DailyPopView extends IPopUpView {}

export interface DailyOffer extends Omit<CardRecorderOffer, 'reward_num'> {
  /** Rewards per claim. */
  list?: { reward_type?: PlatformNumber; reward_num?: PlatformNumber }[] | null;
}

export interface IDaily extends IModel {
  freeTimes?: PlatformNumber;
}

export abstract class IDailyViewBus extends IProcesser<IDaily> {
  abstract adType?: PlatformText;
  /** Called when a settlement offers the gift. */
  abstract openDaily(data: DailyOffer): void;
  abstract setViewData(
    array: DailyOffer['list'],
    surplus_times: DailyOffer['surplus_times'],
    ad_type: DailyOffer['ad_type'],
  ): void;
}

/** Rewards for the player's level, which rises with the number of videos watched. */
export abstract class LevelRewardPop extends IPopUpView {}

export abstract class ILevelRewardHandler {
  /** The last known level; -1 while it is unknown. */
  abstract readonly level: number;
  /** Requests the level's data from the server. */
  abstract update(): void;
  abstract openWindow(): void;
  abstract reqLevelReward(): void;
  abstract updateLevel(val: number): void;
}

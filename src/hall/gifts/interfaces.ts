import { IModel, IProcesser } from '../../framework';
import { IPopUpView } from '../../toolkit/interfaces';

// the pop-ups, for those who open and close them

export abstract class DailyPopView extends IPopUpView {}

export abstract class CardRecorderPopView extends IPopUpView {}

export abstract class DiamondVideoPop extends IPopUpView {}

export abstract class FreeRedEnvelopePopView extends IPopUpView {}

export abstract class LuckyRedPacketPopView extends IPopUpView {}

export abstract class LevelRewardPop extends IPopUpView {}

/** The card counters that the player owns; unknown until the server has told. */
export abstract class IRecorderButton extends IModel {
  count?: number;
}

export abstract class IRecorderButtonBus extends IProcesser<IRecorderButton> {}

/** Rewards for the player's level. */
export abstract class ILevelRewardHandler {
  /** The level last reported; -1 before that. */
  abstract readonly level: number;
  abstract update(): void;
  abstract openWindow(): void;
  abstract reqLevelReward(): void;
  abstract updateLevel(val: number): void;
}

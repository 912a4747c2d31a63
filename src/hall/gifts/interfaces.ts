import { IModel, IProcesser } from '../../framework';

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

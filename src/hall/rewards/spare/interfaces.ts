// Unused: contracts for the red packet for new players, the automatic start of rounds, and flying rewards.

import { IModel, IProcesser1, type IViewModel } from '../../../framework';
import type { RewardType } from '../interfaces';

export abstract class IGuideRedPacketModel extends IModel {}

export interface IGuideRedPacketView extends IViewModel {}

export abstract class IGuideRedPacketProcesser extends IProcesser1<
  IGuideRedPacketModel,
  IGuideRedPacketView
> {}

/** Starts the next round automatically after the player has closed all windows of the previous one. */
export abstract class IAutoStartGame {
  /** Makes rounds start automatically from now on. */
  abstract addEvent(): void;
}

/** Makes cash and gold ingots fly from the reward pop-up to the player's balances. */
export abstract class IFlayGainItemAni {
  abstract playCoinFlyAnim(types: RewardType[], count: number): void;
}

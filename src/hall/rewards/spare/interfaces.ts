// Unused: contracts for the red packet for new players and the automatic start of rounds.

import { IModel, IProcesser1, type IViewModel } from '../../../framework';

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

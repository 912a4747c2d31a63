// Unused: contracts for the red packet for new players, the automatic start of rounds, and lists of rewards.

import type { Point } from '../../../engine';
import {
  type ICollection,
  ICollectionView,
  type IId,
  IModel,
  IProcesser,
  IProcesser1,
  type IViewModel,
} from '../../../framework';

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

export interface IItem extends IModel {
  /** One of the `RewardType` values. */
  id: number;
  count: number;
}

export interface IItemView extends IViewModel {
  set itemName(v: string);
  set count(v: string);
  /** Path of the image. */
  set picName(v: string);
  scaleIcon(scale: Point): void;
}

export abstract class IItemViewBus extends IProcesser1<IItem, IItemView> {}

export enum ItemsType {
  None = 0,
  Daily = 1,
  Lottery = 2,
  Finsih = 3,
}

export interface IItemsModel extends ICollection<IItem>, IId {
  /** One of the `ItemsType` values. */
  id: number;
}

export abstract class IItemsView extends ICollectionView<IItemView> implements IId {
  abstract readonly id: number;
}

/** Shows a list of rewards in the view that has the list's id. */
export abstract class IItemsBus extends IProcesser<IItemsModel> {}

export abstract class IItemsViewBus extends IProcesser1<IItemsModel, IItemsView> {}

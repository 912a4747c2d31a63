// Spare: a model of the red packet, the next round by itself, and rewards as pictures with names.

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

/** Once asked for, starts the next round when the windows after the last one are closed. */
export abstract class IAutoStartGame {
  abstract addEvent(): void;
}

export interface IItem extends IModel {
  /** A `RewardType`. */
  id: number;
  count: number;
}

export interface IItemView extends IViewModel {
  set itemName(v: string);
  set count(v: string);
  /** Path of the picture. */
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
  /** An `ItemsType`. */
  id: number;
}

export abstract class IItemsView extends ICollectionView<IItemView> implements IId {
  abstract readonly id: number;
}

/** Paints a list into the view with its id. */
export abstract class IItemsBus extends IProcesser<IItemsModel> {}

export abstract class IItemsViewBus extends IProcesser1<IItemsModel, IItemsView> {}

import type { SceneNode } from '../../engine';
import { IModel, IProcesser, IProcesser1, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpView } from '../../toolkit';

// prizes and spins

@protoType(proto.ReqTurntableInfo.code)
export class ITurnTableProto extends IProto {}

@protoRef(ITurnTableProto)
export class ITurnTableResProto extends IProto {
  value!: proto.AckTurntableInfo;
}

/** A prize on the wheel. */
export interface ITurnTableItemModel extends IModel {
  /** One of the `RewardType` values. */
  reward_type: number;
  id: string;
  desc: string;
}

export abstract class ITurnTableModel extends IModel {
  /** Identifies the server's current offer. Each claim must contain this value. */
  ad_type?: string;
  /** Id of the next prize, which the server chooses in advance. */
  winId?: string;
  /** Number of rounds that the player has to play for one spin. */
  abstract needNum: number;
  /** Number of rounds that the player still has to play until the next spin. */
  abstract surplusNum: number;
  /** The prizes in the order of the sectors. */
  rewardItemList?: ITurnTableItemModel[];
  /** Number of available spins. */
  abstract available_quantity: number;
  /** Must be called after each round, because players earn spins by playing rounds. */
  abstract onSettlement(): void;
  /** Replaces the local counts with the server's counts. */
  abstract update(needNumValue: number, surplusNumValue: number, availableNum: number): void;
  /** Whether a spin is available. */
  abstract enableChouJiang(): boolean;
  abstract onGameStart(): void;
}

// entry button

/** The button that opens the wheel and shows the progress towards the next spin. */
export abstract class ITurnTableEntryBtnView {
  /** `value` is a fraction from 0 to 1. */
  abstract updProgress(value: number): void;
  abstract updProgressDes(val: string): void;
}

export abstract class ITurnTableBtnStateBus {
  /** Updates all buttons that open the wheel. */
  abstract update(): void;
  /** Called when a button that opens the wheel is created. */
  abstract onUiRegister(): void;
}

// window

export abstract class TurnTablePop extends IPopUpView {}

export interface ITurnTableItemView extends IViewModel {
  get id(): string;
  set id(v: string);
  set des(v: string);
  /** Index of the prize's image, or -1 for no image. */
  set type(v: number);
}

export abstract class ITurnTableUIView extends IViewModel {
  /** Parent node of the sectors. */
  abstract get itemLayer(): SceneNode;
  /** Updates the displayed number of available spins. */
  abstract updTimeDes(): void;
  abstract setCloseBtnEnable(v: boolean): void;
  /** Highlights the winning prize. */
  abstract setSelectItemColor(): void;
  abstract resetLabelColor(): void;
}

export abstract class ITurnTableUIBus extends IProcesser<ITurnTableUIView> {
  abstract onGotReward(): void;
  abstract updateUIState(view: ITurnTableUIView): void;
}

// prizes that are paid out immediately

/** Tells the player that a prize was paid out automatically. */
export abstract class TurntableExtractPop extends IPopUpView {}

/** A prize that the server has paid directly to the player's WeChat account. */
export interface ITurntableExtractModel extends IModel {
  /** Amount in yuan. */
  money: number;
}

export abstract class ITurntableExtractView extends IViewModel {
  abstract set extractMoney(v: string);
}

/** Tells the player that a prize has been paid out. */
export abstract class ITurntableExtractBus extends IProcesser1<
  ITurntableExtractModel,
  ITurntableExtractView
> {}

// Unused: a model that contains all the data that the wheel displays.

export interface ITurnTableUIModel extends IModel {
  items: ITurnTableItemModel[];
  leftSecond: number;
  leftCount: number;
  win_id: string;
}

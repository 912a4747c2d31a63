import type { SceneNode } from '../../engine';
import { IModel, IProcesser, IProcesser1, IProto, IViewModel, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpView } from '../../toolkit';

// rounds, draws and prizes

@protoType(proto.ReqTurntableInfo.code)
export class ITurnTableProto extends IProto {}

@protoRef(ITurnTableProto)
export class ITurnTableResProto extends IProto {
  value!: proto.AckTurntableInfo;
}

/** One prize of the wheel. */
export interface ITurnTableItemModel extends IModel {
  /** A `RewardType`. */
  reward_type: number;
  id: string;
  desc: string;
}

export abstract class ITurnTableModel extends IModel {
  /** What the server offers at present; the claim names it. */
  ad_type?: string;
  /** The server has chosen the next prize already. */
  winId?: string;
  /** Rounds that one draw needs. */
  abstract needNum: number;
  /** Those still missing. */
  abstract surplusNum: number;
  /** The prizes in the order of the wheel. */
  rewardItemList?: ITurnTableItemModel[];
  /** Draws that the player may make now. */
  abstract available_quantity: number;
  /** A round has ended. */
  abstract onSettlement(): void;
  /** Takes the server's counts. */
  abstract update(needNumValue: number, surplusNumValue: number, availableNum: number): void;
  /** Whether a draw is possible. */
  abstract enableChouJiang(): boolean;
  abstract onGameStart(): void;
}

// the button that leads to the wheel

/** The button that leads to the wheel, with the way to the next draw. */
export abstract class ITurnTableEntryBtnView {
  /** From 0 to 1. */
  abstract updProgress(value: number): void;
  abstract updProgressDes(val: string): void;
}

export abstract class ITurnTableBtnStateBus {
  /** Paints every such button. */
  abstract update(): void;
  /** One more button is there. */
  abstract onUiRegister(): void;
}

// the wheel

export abstract class TurnTablePop extends IPopUpView {}

export interface ITurnTableItemView extends IViewModel {
  get id(): string;
  set id(v: string);
  set des(v: string);
  /** Which prize is pictured, from 0; -1 for none. */
  set type(v: number);
}

export abstract class ITurnTableUIView extends IViewModel {
  /** Its children are the sectors, in the order of the wheel. */
  abstract get itemLayer(): SceneNode;
  /** Tells how many draws are left, or how many rounds are missing. */
  abstract updTimeDes(): void;
  abstract setCloseBtnEnable(v: boolean): void;
  /** Marks the prize that was won. */
  abstract setSelectItemColor(): void;
  abstract resetLabelColor(): void;
}

export abstract class ITurnTableUIBus extends IProcesser<ITurnTableUIView> {
  abstract onGotReward(): void;
  abstract updateUIState(view: ITurnTableUIView): void;
}

// a prize that is paid out at once

/** A prize of the wheel that is paid out at once. */
export abstract class TurntableExtractPop extends IPopUpView {}

/** A prize that the server has paid out to WeChat at once. */
export interface ITurntableExtractModel extends IModel {
  /** In yuan. */
  money: number;
}

export abstract class ITurntableExtractView extends IViewModel {
  abstract set extractMoney(v: string);
}

/** Shows it over whatever is open. */
export abstract class ITurntableExtractBus extends IProcesser1<
  ITurntableExtractModel,
  ITurntableExtractView
> {}

// Spare: all that the wheel shows, in one.

export interface ITurnTableUIModel extends IModel {
  items: ITurnTableItemModel[];
  leftSecond: number;
  leftCount: number;
  win_id: string;
}

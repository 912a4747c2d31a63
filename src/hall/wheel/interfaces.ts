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

/** A prize on the wheel. */
export interface ITurnTableItemModel extends IModel {
  /** A `RewardType`. */
  reward_type: number;
  id: string;
  desc: string;
}

export abstract class ITurnTableModel extends IModel {
  /** Identifies the server's current offer; sent back with the claim. */
  ad_type?: string;
  /** Id of the next prize, which the server chooses in advance. */
  winId?: string;
  /** Rounds needed for one draw. */
  abstract needNum: number;
  /** Rounds still missing. */
  abstract surplusNum: number;
  /** The prizes in the order of the sectors. */
  rewardItemList?: ITurnTableItemModel[];
  /** Number of draws available now. */
  abstract available_quantity: number;
  /** Called when a round has ended. */
  abstract onSettlement(): void;
  /** Sets the counts that the server has sent. */
  abstract update(needNumValue: number, surplusNumValue: number, availableNum: number): void;
  /** Whether a draw is available. */
  abstract enableChouJiang(): boolean;
  abstract onGameStart(): void;
}

// entry button

/** The button that opens the wheel and shows the progress towards the next draw. */
export abstract class ITurnTableEntryBtnView {
  /** From 0 to 1. */
  abstract updProgress(value: number): void;
  abstract updProgressDes(val: string): void;
}

export abstract class ITurnTableBtnStateBus {
  /** Updates every entry button. */
  abstract update(): void;
  /** Called when an entry button has been created. */
  abstract onUiRegister(): void;
}

// window

export abstract class TurnTablePop extends IPopUpView {}

export interface ITurnTableItemView extends IViewModel {
  get id(): string;
  set id(v: string);
  set des(v: string);
  /** Index of the prize's image; -1 for none. */
  set type(v: number);
}

export abstract class ITurnTableUIView extends IViewModel {
  /** Parent node of the sectors. */
  abstract get itemLayer(): SceneNode;
  /** Updates the text with the draws left or the rounds missing. */
  abstract updTimeDes(): void;
  abstract setCloseBtnEnable(v: boolean): void;
  /** Highlights the prize that was won. */
  abstract setSelectItemColor(): void;
  abstract resetLabelColor(): void;
}

export abstract class ITurnTableUIBus extends IProcesser<ITurnTableUIView> {
  abstract onGotReward(): void;
  abstract updateUIState(view: ITurnTableUIView): void;
}

// prizes that are paid out immediately

/** Tells the player that a prize has already been paid out. */
export abstract class TurntableExtractPop extends IPopUpView {}

/** A prize that the server has paid directly to the player's WeChat account. */
export interface ITurntableExtractModel extends IModel {
  /** In yuan. */
  money: number;
}

export abstract class ITurntableExtractView extends IViewModel {
  abstract set extractMoney(v: string);
}

/** Shows the notice above any open pop-up. */
export abstract class ITurntableExtractBus extends IProcesser1<
  ITurntableExtractModel,
  ITurntableExtractView
> {}

// Spare: everything that the wheel shows, in one model.

export interface ITurnTableUIModel extends IModel {
  items: ITurnTableItemModel[];
  leftSecond: number;
  leftCount: number;
  win_id: string;
}

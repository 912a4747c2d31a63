import type { SceneNode } from '../../engine/index';
import {
  type IClearable,
  ICollectionView,
  IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../../framework/index';
import { IListBus, IPopUpView } from '../../toolkit/interfaces';

// the windows, for those who open and close them

export abstract class TurnTablePop extends IPopUpView {}

/** A prize of the wheel that is paid out at once. */
export abstract class TurntableExtractPop extends IPopUpView {}

/** The reward for a row of wins. */
export abstract class WinRepeatedlyPopView extends IPopUpView {}

export abstract class TaskPopView extends IPopUpView {}

/** The reward of one task. */
export abstract class TaskGainPopView extends IPopUpView {}

// the wheel

/** One prize of the wheel. */
export abstract class ITurnTableItemModel extends IModel {
  /** A `RewardType`. */
  abstract reward_type: number;
  abstract id: string;
  abstract desc: string;
}

export abstract class ITurnTableModel extends IModel {
  /** What the server offers at present; the claim names it. */
  ad_type?: string;
  /** The server has chosen the next prize already. */
  winId?: string;
  /** Hands that one draw needs. */
  abstract needNum: number;
  /** Those still missing. */
  abstract surplusNum: number;
  /** The prizes in the order of the wheel. */
  rewardItemList?: ITurnTableItemModel[];
  /** Draws that the player may make now. */
  abstract available_quantity: number;
  /** A hand has ended. */
  abstract onSettlement(): void;
  /** Takes the server's counts. */
  abstract update(needNumValue: number, surplusNumValue: number, availableNum: number): void;
  /** Whether a draw is possible. */
  abstract enableChouJiang(): boolean;
  abstract onGameStart(): void;
}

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

export abstract class ITurnTableItemView extends IViewModel {
  abstract get id(): string;
  abstract set id(v: string);
  abstract set des(v: string);
  /** Which prize is pictured, from 0; -1 for none. */
  abstract set type(v: number);
}

export abstract class ITurnTableUIModel extends IModel {
  abstract items: ITurnTableItemModel[];
  abstract leftSecond: number;
  abstract leftCount: number;
  abstract win_id: string;
}

export abstract class ITurnTableUIView extends IViewModel {
  /** Its children are the sectors, in the order of the wheel. */
  abstract get itemLayer(): SceneNode;
  /** Tells how many draws are left, or how many hands are missing. */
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

/** A prize that the server has paid out to WeChat at once. */
export abstract class ITurntableExtractModel extends IModel {
  /** In yuan. */
  abstract money: number;
}

export abstract class ITurntableExtractView extends IViewModel {
  abstract set extractMoney(v: string);
}

/** Shows it over whatever is open. */
export abstract class ITurntableExtractBus extends IProcesser1<
  ITurntableExtractModel,
  ITurntableExtractView
> {}

// the reward for a row of wins

export abstract class IWinRepeatedlyModel extends IModel {
  /** What the server offers at present; the claim names it. */
  adType?: string;
  /** The video of this offer was watched to its end. */
  abstract videoComplete: boolean;
  /** Takes what the settlement offers: the win streak under "game", the wheel under "table_info". */
  abstract onSettlement(stlData: { game?: unknown; table_info?: unknown }): void;
  /** Whether the reward may be offered after this hand. */
  abstract readonly enablePop: boolean;
}

/** Amounts are in yuan. */
export abstract class IWinRepeatedlyUIModel extends IModel {
  abstract moneyReward: number;
  /** The most that the red packet can hold. */
  abstract maxReward: number;
}

export abstract class IWinRepeatedlyUIView extends IViewModel {
  abstract set maxReward(v: string);
}

/** The offer as the server describes it; amounts are in yuan. */
export interface MatchReward {
  ad_type?: string | number;
  cash?: number;
  max_cash?: number;
}

export abstract class IWinRepeatedlyHandler {
  /** Asks the server for the offer, and opens its window. */
  abstract reqRedPacketData(openWindow?: boolean): void;
  abstract onGetPacketData(data: MatchReward): void;
}

export abstract class IWinRepeatedlyUIBus extends IProcesser1<IWinRepeatedlyUIView, IWinRepeatedlyUIModel> {}

// tasks

export abstract class ITaskModel extends IModel {
  abstract id: string;
  /** 1 playing hands, 2 winning them, 3 watching videos. */
  abstract type: number;
  abstract max: number;
  abstract current: number;
  /** The most that it pays, in yuan. */
  abstract rewardCount: number;
  /** 0 the reward waits, 1 unfinished, 2 paid, -1 none of these. */
  abstract state: number;
  abstract des: string;
}

export abstract class ITaskHandler {
  /** What the server offers at present; a claim names it. */
  ad_type?: string;
  /** Tasks whose reward waits; -1 before the server has told. */
  abstract canGetRewardNum: number;
  abstract tasksData: ITaskModel[];
  /** The task whose reward the player wants, and the most that it pays. */
  abstract taskId: string;
  abstract taskMoneyCount: number;
  abstract reqTaskList(): void;
  abstract onUIOpened(): void;
  abstract onUIClosed(): void;
  abstract onVideoComplete(): void;
}

/** Opens the tasks, and tells whether a reward waits. */
export abstract class ITaskEntryButton {
  abstract updateState(): void;
}

export abstract class ITaskSorter {
  abstract Sort(list: ITaskModel[]): void;
}

export abstract class ITaskView extends IViewModel {
  abstract get id(): string;
  abstract set id(v: string);
  abstract set type(v: number);
  abstract set rewardDes(v: string);
  abstract set taskDescript(v: string);
  /** The share that is done, from 0 to 1. */
  abstract set process(v: number);
  abstract set processDes(v: string);
  abstract set state(v: number);
  abstract get moneyCount(): number;
  abstract set moneyCount(v: number);
}

export abstract class ITaskBus extends IProcesser1<ITaskModel, ITaskView> {}

export abstract class ITaskListView
  extends ICollectionView<ITaskView>
  implements INewable<ITaskView>, IClearable
{
  abstract New(): ITaskView;
  abstract Add(item: ITaskView): void;
  abstract Clear(): void;
  /** Shows these tasks, one more with each frame. */
  abstract initItemData(list: ITaskModel[]): void;
}

export abstract class ITaskListBus extends IListBus<ITaskModel> {}

export abstract class ITaskUIView extends IViewModel {
  abstract set taskList(v: ITaskModel[]);
}

export abstract class ITaskUIBus extends IProcesser<ITaskUIView> {}

// the way to one of two rewards, told in a small panel

export abstract class IFunToastModel extends IModel {
  /** 1 the wheel, else the reward for a row of wins. */
  abstract type: number;
  /** Hands played and needed. */
  abstract completeNum: number;
  abstract needCompleteNum: number;
  /** In percent. */
  abstract progressNum: number;
  /** In yuan. */
  abstract maxCash: number;
}

export abstract class IFunToastView extends IViewModel {}

export abstract class IFunToastBus extends IProcesser1<IFunToastView, IFunToastModel> {
  abstract reqToastData(): void;
}

import {
  type IClearable,
  ICollectionView,
  IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  IProto,
  IViewModel,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import { IListBus, IPopUpView } from '../../toolkit';

// the tasks and their states

@protoType(proto.ReqTaskList.code)
export class IReqTask extends IProto {}

@protoRef(IReqTask)
export class IResTaskProto extends IProto {
  value!: proto.AckTaskList;
}

/** How far a task is. The server decides; the client only shows it. */
export enum TaskState {
  None = -1,
  /** The reward waits. */
  Done = 0,
  Unfinished = 1,
  Paid = 2,
}

export interface ITaskModel extends IModel {
  id: string;
  /** 1 playing rounds, 2 winning them, 3 watching videos. */
  type: number;
  max: number;
  current: number;
  /** The most that it pays, in yuan. */
  rewardCount: number;
  state: TaskState;
  des: string;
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

// their window, and the way there

export abstract class TaskPopView extends IPopUpView {}

/** Opens the tasks, and tells whether a reward waits. */
export abstract class ITaskEntryButton {
  abstract updateState(): void;
}

export abstract class ITaskSorter {
  abstract Sort(list: ITaskModel[]): void;
}

export interface ITaskView extends IViewModel {
  get id(): string;
  set id(v: string);
  set type(v: number);
  set rewardDes(v: string);
  set taskDescript(v: string);
  /** The share that is done, from 0 to 1. */
  set process(v: number);
  set processDes(v: string);
  set state(v: number);
  get moneyCount(): number;
  set moneyCount(v: number);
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

// the reward of one task

/** The reward of one task. */
export abstract class TaskGainPopView extends IPopUpView {}

@protoType(proto.ReqReceiveTask.code)
export class ITaskRewardReq extends IProto {
  taskId!: string;
}

@protoRef(ITaskRewardReq)
export class TaskRewardResProto extends IProto {
  value!: proto.AckReceiveTask;
}

// Spare: the way to the wheel or to the reward for a row of wins, told in a small panel.

@protoType(proto.ReqToast.code)
export class IFunToastReqProto extends IProto {}

@protoRef(IFunToastReqProto)
export class IFunToastResProto extends IProto {
  value!: proto.AckToast;
}

export abstract class IFunToastModel extends IModel {
  /** 1 the wheel, else the reward for a row of wins. */
  abstract type: number;
  /** Rounds played and needed. */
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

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

// tasks and their states

@protoType(proto.ReqTaskList.code)
export class IReqTask extends IProto {}

@protoRef(IReqTask)
export class IResTaskProto extends IProto {
  value!: proto.AckTaskList;
}

/** State of a task, as decided by the server. */
export enum TaskState {
  None = -1,
  /** Finished, with a reward to claim. */
  Done = 0,
  Unfinished = 1,
  Paid = 2,
}

export interface ITaskModel extends IModel {
  id: string;
  /** 1: play rounds, 2: win rounds, 3: watch videos. */
  type: number;
  max: number;
  current: number;
  /** Maximum reward in yuan. */
  rewardCount: number;
  state: TaskState;
  des: string;
}

export abstract class ITaskHandler {
  /** Identifies the server's current offer; sent back with a claim. */
  ad_type?: string;
  /** Number of rewards to claim; -1 until the server has sent the tasks. */
  abstract canGetRewardNum: number;
  abstract tasksData: ITaskModel[];
  /** The task whose reward is being claimed, and its maximum reward. */
  abstract taskId: string;
  abstract taskMoneyCount: number;
  abstract reqTaskList(): void;
  abstract onUIOpened(): void;
  abstract onUIClosed(): void;
  abstract onVideoComplete(): void;
}

// window and entry button

export abstract class TaskPopView extends IPopUpView {}

/** The button that opens the task window and shows whether there are rewards to claim. */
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
  /** Progress from 0 to 1. */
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
  /** Shows these tasks, adding one row per frame. */
  abstract initItemData(list: ITaskModel[]): void;
}

export abstract class ITaskListBus extends IListBus<ITaskModel> {}

export abstract class ITaskUIView extends IViewModel {
  abstract set taskList(v: ITaskModel[]);
}

export abstract class ITaskUIBus extends IProcesser<ITaskUIView> {}

// reward

/** Offers the reward of one task. */
export abstract class TaskGainPopView extends IPopUpView {}

@protoType(proto.ReqReceiveTask.code)
export class ITaskRewardReq extends IProto {
  taskId!: string;
}

@protoRef(ITaskRewardReq)
export class TaskRewardResProto extends IProto {
  value!: proto.AckReceiveTask;
}

// Spare: a small panel with the progress towards the next wheel draw or win streak reward.

@protoType(proto.ReqToast.code)
export class IFunToastReqProto extends IProto {}

@protoRef(IFunToastReqProto)
export class IFunToastResProto extends IProto {
  value!: proto.AckToast;
}

export abstract class IFunToastModel extends IModel {
  /** 1 for the wheel, anything else for the win streak reward. */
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

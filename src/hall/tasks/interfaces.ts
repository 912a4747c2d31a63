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
  /** The task is finished, and the player can claim the reward. */
  Done = 0,
  Unfinished = 1,
  Paid = 2,
}

export interface ITaskModel extends IModel {
  id: string;
  /** Goal of the task. 1: play rounds, 2: win rounds, 3: watch videos. */
  type: number;
  max: number;
  current: number;
  /** Maximum reward in yuan. */
  rewardCount: number;
  state: TaskState;
  des: string;
}

export abstract class ITaskHandler {
  /** Identifies the server's current offer. Each claim must contain this value. */
  ad_type?: string;
  /** Number of rewards that can be claimed, or -1 until the server has sent the tasks. */
  abstract canGetRewardNum: number;
  abstract tasksData: ITaskModel[];
  /** Id of the task whose reward is on offer. */
  abstract taskId: string;
  /** Maximum reward in yuan for the task with the id `taskId`. */
  abstract taskMoneyCount: number;
  abstract reqTaskList(): void;
  abstract claim(taskId: string): void;
  /** Has to be called when the server has replied to a claim. */
  abstract onClaimed(isPaid: boolean): void;
  abstract onUIOpened(): void;
  abstract onUIClosed(): void;
  abstract onVideoComplete(): void;
}

// window and entry button

export abstract class TaskPopView extends IPopUpView {}

/** The button that opens the task window and shows whether rewards can be claimed. */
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
  /** Progress of the task, as a fraction from 0 to 1. */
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
  /** Shows the tasks in `list`, adding one row per frame. */
  abstract initItemData(list: ITaskModel[]): void;
}

export abstract class ITaskListBus extends IListBus<ITaskModel> {}

export abstract class ITaskUIView extends IViewModel {
  abstract set taskList(v: ITaskModel[]);
}

export abstract class ITaskUIBus extends IProcesser<ITaskUIView> {}

// reward

/** Pop-up that offers the reward of a task. */
export abstract class TaskGainPopView extends IPopUpView {}

@protoType(proto.ReqReceiveTask.code)
export class ITaskRewardReq extends IProto {
  taskId!: string;
}

@protoRef(ITaskRewardReq)
export class TaskRewardResProto extends IProto {
  value!: proto.AckReceiveTask;
}

// Unused: contracts for a small panel that shows the progress towards the next spin of the wheel or the next
// reward for a win streak.

@protoType(proto.ReqToast.code)
export class IFunToastReqProto extends IProto {}

@protoRef(IFunToastReqProto)
export class IFunToastResProto extends IProto {
  value!: proto.AckToast;
}

export abstract class IFunToastModel extends IModel {
  /** Kind of progress: 1 for the wheel, any other number for the win streak reward. */
  abstract type: number;
  /** Number of rounds played. */
  abstract completeNum: number;
  /** Number of rounds needed. */
  abstract needCompleteNum: number;
  /** Progress in percent. */
  abstract progressNum: number;
  /** Maximum reward in yuan. */
  abstract maxCash: number;
}

export abstract class IFunToastView extends IViewModel {}

export abstract class IFunToastBus extends IProcesser1<IFunToastView, IFunToastModel> {
  abstract reqToastData(): void;
}

import { numberOf, type PlatformNumber, type PlatformText, readReply, ToStr, textOf } from '../../connection';
import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import {
  IReqTask,
  IResTaskProto,
  ITaskEntryButton,
  ITaskHandler,
  type ITaskModel,
  ITaskRewardReq,
  ITaskSorter,
  ITaskUIBus,
  ITaskUIView,
  TaskGainPopView,
  TaskState,
} from './interfaces';

/** Stores the latest task list from the server. Only the server decides whether a task is finished. */
@AutoBind(ITaskHandler)
export class TaskHandler extends ITaskHandler {
  taskId = '';
  taskMoneyCount = 0;
  /** Id of the task in the latest claim. */
  private claimedId = '';
  private rewards = -1;
  private tasks: ITaskModel[] = [];
  private windowIsOpen = false;

  get canGetRewardNum(): number {
    return this.rewards;
  }

  set canGetRewardNum(count: number) {
    if (count === this.rewards) return;
    this.rewards = count;
    for (const button of objectMgr.GetNewedObjects(ITaskEntryButton)) button.updateState();
    if (this.windowIsOpen && count !== this.claimable.length) this.reqTaskList();
  }

  private get claimable(): ITaskModel[] {
    return this.tasks.filter(task => task.state === TaskState.Done);
  }

  get tasksData(): ITaskModel[] {
    return this.tasks;
  }

  set tasksData(tasks: ITaskModel[]) {
    this.tasks = tasks;
    const { claimable } = this;
    this.canGetRewardNum = claimable.length;
    const popUps = objectMgr.Single(IPopUpBus);
    if (popUps.IsOpen(TaskGainPopView) && !claimable.some(task => task.id === this.taskId))
      popUps.SetActiveImmediately(TaskGainPopView, false); // another video would earn nothing
    if (!this.windowIsOpen) {
      log('更新任务---任务窗口没打开');
      return;
    }
    for (const view of objectMgr.GetNewedObjects(ITaskUIView)) objectMgr.Single(ITaskUIBus).Process(view);
  }

  reqTaskList(): void {
    send(IReqTask);
  }

  claim(taskId: string): void {
    this.claimedId = taskId;
    send(ITaskRewardReq, { taskId });
  }

  /**
   * Does not wait for the server's next list, because an empty list changes nothing. If the server has refused
   * the claim, only its next list can offer the reward again.
   */
  onClaimed(isPaid: boolean): void {
    const state = isPaid ? TaskState.Paid : TaskState.None;
    this.tasksData = this.tasks.map(task => (task.id === this.claimedId ? { ...task, state } : task));
    this.reqTaskList();
  }

  onUIOpened(): void {
    this.windowIsOpen = true;
    this.reqTaskList();
  }

  onUIClosed(): void {
    this.windowIsOpen = false;
  }

  onVideoComplete(): void {
    if (this.windowIsOpen) log('任务窗口处于打开状态 不请求任务列表');
    else this.reqTaskList();
  }
}

/** Tasks with a reward to claim come first. Tasks whose reward has been paid come last. */
@AutoBind(ITaskSorter)
export class TaskSorter implements ITaskSorter {
  Sort(list: ITaskModel[]): void {
    list.sort((a, b) => a.state - b.state || a.type - b.type || a.max - b.max);
  }
}

interface Task {
  task_id?: PlatformText;
  task_type?: PlatformNumber;
  need_finish_num?: PlatformNumber;
  already_finish_num?: PlatformNumber;
  /** Maximum reward in yuan. */
  max_reward?: PlatformNumber;
  task_status?: PlatformNumber;
  desc?: PlatformText;
}

/** Task states, indexed by the server's `task_status`. */
const states = [TaskState.None, TaskState.Unfinished, TaskState.Done, TaskState.Paid];

@autoJoin(IResTaskProto)
export class TaskDealer implements IProtoDealer<IResTaskProto> {
  Deal(_net: INet, { value }: IResTaskProto): void {
    log(`任务列表数据\n:${ToStr(value.jsonResp)}`);
    const { ad_type, list } = readReply<{ ad_type?: PlatformText; list?: Task[] | null }>(value)?.data ?? {};
    if (!list?.length) {
      log('没有任务数据');
      return;
    }
    const tasks = objectMgr.Single(ITaskHandler);
    tasks.ad_type = textOf(ad_type);
    tasks.tasksData = list.map(task => this.toModel(task));
  }

  private toModel(task: Task): ITaskModel {
    const max = numberOf(task.need_finish_num);
    return {
      id: textOf(task.task_id),
      type: numberOf(task.task_type),
      max,
      current: Math.min(numberOf(task.already_finish_num), max),
      rewardCount: numberOf(task.max_reward),
      state: states[numberOf(task.task_status)] ?? TaskState.None,
      des: textOf(task.desc),
    };
  }
}

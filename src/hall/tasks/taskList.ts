import { log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import {
  IReqTask,
  ITaskEntryButton,
  ITaskHandler,
  type ITaskModel,
  ITaskSorter,
  ITaskUIBus,
  ITaskUIView,
  TaskState,
} from './interfaces';

/** The tasks as the server has listed them last: it alone decides which are done. */
@AutoBind(ITaskHandler)
export class TaskHandler extends ITaskHandler {
  taskId = '';
  taskMoneyCount = 0;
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
  }

  get tasksData(): ITaskModel[] {
    return this.tasks;
  }

  set tasksData(tasks: ITaskModel[]) {
    this.tasks = tasks;
    this.canGetRewardNum = tasks.filter(task => task.state === TaskState.Done).length;
    if (!this.windowIsOpen) {
      log('更新任务---任务窗口没打开');
      return;
    }
    for (const view of objectMgr.GetNewedObjects(ITaskUIView)) objectMgr.Single(ITaskUIBus).Process(view);
  }

  reqTaskList(): void {
    send(IReqTask);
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

/** Rewards that wait come first, then what is unfinished, then what is paid. */
@AutoBind(ITaskSorter)
export class TaskSorter implements ITaskSorter {
  Sort(list: ITaskModel[]): void {
    list.sort((a, b) => a.state - b.state || a.type - b.type || a.max - b.max);
  }
}

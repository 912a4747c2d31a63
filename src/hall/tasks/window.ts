import {
  build,
  type Class,
  Component,
  type Label,
  log,
  type Prefab,
  type SceneNode,
  type Sprite,
} from '../../engine';
import { AutoBind, type ICollection, objectMgr } from '../../framework';
import {
  type IItemViewBus_Internal,
  IPopUpBus,
  isPending,
  ListView,
  ListViewBus,
  type StateView,
} from '../../toolkit';
import { IOffer } from '../rewards/interfaces';
import {
  ITaskBus,
  ITaskHandler,
  ITaskListBus,
  ITaskListView,
  type ITaskModel,
  ITaskSorter,
  ITaskUIBus,
  ITaskUIView,
  type ITaskView,
  TaskPopView,
} from './interfaces';

@AutoBind(ITaskUIBus)
export class TaskUIBus implements ITaskUIBus {
  Process(view: ITaskUIView): void {
    const { tasksData } = objectMgr.Single(ITaskHandler);
    objectMgr.Single(ITaskSorter).Sort(tasksData);
    view.taskList = tasksData;
  }
}

export class TaskUIView extends Component implements ITaskUIView, IOffer {
  onLoad(): void {
    log('task调用onload');
    objectMgr.AddToNewed(ITaskUIView, this);
    objectMgr.AddToNewed(IOffer, this);
  }

  renew(): void {
    if (isPending(TaskPopView)) objectMgr.Single(ITaskHandler).reqTaskList();
  }

  set taskList(array: ITaskModel[]) {
    objectMgr.Single(ITaskListBus).Process({ array });
  }
}

@AutoBind(ITaskListBus)
export class TaskListBus extends ListViewBus<ITaskModel, ITaskView> {
  protected getItemViewBusType(): Class<IItemViewBus_Internal> {
    return ITaskBus;
  }

  protected getListViewInterfaceType(): Class<ITaskListView> {
    return ITaskListView;
  }

  override ProcessInternal({ array }: ICollection<ITaskModel>, view: ITaskListView): void {
    this.tryClear(view);
    view.initItemData(array);
  }
}

/** Pool of unused rows for the task list. */
export class TaskItemPool extends Component {
  taskItemPrefab!: Prefab;
  private readonly itemList: SceneNode[] = [];

  start(): void {
    for (let i = 0; i < 15; i++) this.itemList.push(this.make());
  }

  getItem(): SceneNode {
    return this.itemList.pop() ?? this.make();
  }

  freeItem(node: SceneNode): void {
    this.itemList.push(node);
  }

  private make(): SceneNode {
    log('创建Task_Item');
    return build(this.taskItemPrefab);
  }
}

/** Adds one row per frame. Otherwise, a long list would delay the opening of the window. */
export class TasksListView extends ListView<ITaskView> implements ITaskListView {
  private itemDataList?: ITaskModel[];

  onLoad(): void {
    log('taskListViewOnLoad');
    objectMgr.AddToNewed(ITaskListView, this);
  }

  initItemData(list: ITaskModel[]): void {
    this.itemDataList = list;
  }

  update(): void {
    const task = this.itemDataList?.[this.Length];
    if (!task) return;
    const row = this.New();
    objectMgr.Single(ITaskBus).Process(task, row);
    this.Add(row);
  }

  override New(): ITaskView {
    return this.getItemViewComponent(this.pool.getItem());
  }

  override Clear(): void {
    for (const node of this.nodes) {
      node.detach();
      this.pool.freeItem(node);
    }
    this.nodes = [];
    this.items = [];
    this.itemDataList = undefined;
  }

  protected getItemViewComponent(node: SceneNode): TaskView {
    return node.get(TaskView)!;
  }

  private get pool(): TaskItemPool {
    return this.node.get(TaskItemPool)!;
  }
}

@AutoBind(ITaskBus)
export class TaskBus implements ITaskBus {
  Process({ id, max, current, rewardCount, state, des }: ITaskModel, view: ITaskView): void {
    const share = max === 0 ? 0 : current / max;
    view.id = id;
    view.type = 0;
    view.taskDescript = des;
    view.process = share;
    view.processDes = `${Math.trunc(share * 100)}%`;
    view.rewardDes = `最高${rewardCount}元`;
    view.state = state;
    view.moneyCount = rewardCount;
  }
}

export class TaskView extends Component implements ITaskView {
  id = '';
  moneyCount = 0;
  iconLayer!: StateView;
  stateLayer!: StateView;
  rewardDesTxt!: Label;
  taskDes!: Label;
  taskProgress!: Sprite;
  progressDesTxt!: Label;

  set type(v: number) {
    this.iconLayer.state = v;
  }

  set rewardDes(v: string) {
    this.rewardDesTxt.text = v;
  }

  set taskDescript(v: string) {
    this.taskDes.text = v;
  }

  set process(v: number) {
    this.taskProgress.filled = v;
  }

  set processDes(v: string) {
    this.progressDesTxt.text = v;
  }

  set state(v: number) {
    this.stateLayer.state = v;
  }
}

/** Closes the task window when the player starts a round to work on a task. */
export class TaskAcceptBtn extends Component {
  start(): void {
    this.node.on('click', () => objectMgr.Single(IPopUpBus).SetActive(TaskPopView, false));
  }
}

import { type ClipPlayer, Component, type Label, log, type SceneNode } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IPopUpBus, openOnce } from '../../toolkit';
import { AAdFinish } from '../rewards/interfaces';
import {
  ITaskEntryButton,
  ITaskHandler,
  ITaskListView,
  ITaskRewardReq,
  TaskGainPopView,
  TaskPopView,
} from './interfaces';
import { TaskView } from './window';

// the way to the tasks

export class TaskEntryButtonBase extends Component implements ITaskEntryButton {
  onLoad(): void {
    objectMgr.AddToNewed(ITaskEntryButton, this);
  }

  onEnable(): void {
    this.updateState();
  }

  updateState(): void {
    const { canGetRewardNum } = objectMgr.Single(ITaskHandler);
    if (canGetRewardNum > 0) this.onHasReward(canGetRewardNum);
    else this.onNoReward();
  }

  openHandler(): void {
    if (openOnce(TaskPopView, () => this.onWindowClosed())) objectMgr.Single(ITaskHandler).onUIOpened();
  }

  protected onNoReward(): void {}
  protected onHasReward(_count: number): void {}

  private onWindowClosed(): void {
    const [list] = objectMgr.GetNewedObjects(ITaskListView);
    if (list) {
      log('任务窗口关闭时回收item');
      list.Clear();
    }
    objectMgr.Single(ITaskHandler).onUIClosed();
  }
}

/** Moves while a reward waits. */
export class TaskGameEntryBtn extends TaskEntryButtonBase {
  aniNode!: ClipPlayer;

  protected override onNoReward(): void {
    this.aniNode.set('animation1', true);
  }

  protected override onHasReward(): void {
    this.aniNode.set('animation2', true);
  }
}

// in the rows

/** Goes to the table; the window closes behind the player. */
export class TaskAcceptBtn extends Component {
  start(): void {
    this.node.on('click', () => objectMgr.Single(IPopUpBus).SetActive(TaskPopView, false));
  }
}

/** Offers the reward of its row, over the window. */
export class TaskGetRewardBtn extends Component {
  awardBtn!: SceneNode;

  onLoad(): void {
    this.awardBtn.on('click', () => this.offer());
  }

  private offer(): void {
    const row = this.node.get(TaskView);
    if (!row) return;
    const tasks = objectMgr.Single(ITaskHandler);
    tasks.taskId = row.id;
    tasks.taskMoneyCount = row.moneyCount;
    objectMgr.Single(IPopUpBus).SetActiveImmediately(TaskGainPopView, true);
  }
}

// the reward of one task

export class TaskGainView extends Component {
  awardLabel!: Label;

  onEnable(): void {
    this.awardLabel.text = `${objectMgr.Single(ITaskHandler).taskMoneyCount}元`;
  }
}

export class TaskFinishReward extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    if (!isReward) return;
    const { taskId } = objectMgr.Single(ITaskHandler);
    log(`广告看完请求任务奖励:${taskId}`);
    send(ITaskRewardReq, { taskId });
  }
}

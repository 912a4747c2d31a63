import { Component, type Label, log, type SceneNode } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import { AAdFinish } from '../rewards/interfaces';
import { ITaskHandler, ITaskRewardReq, TaskGainPopView } from './interfaces';
import { TaskView } from './window';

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

// Unused: buttons for opening the task window and for claiming a reward.

import { Component, type Label, type SceneNode } from '../../../engine';
import { send } from '../../../framework';
import { TaskEntryButtonBase } from '../entryButton';
import { ITaskRewardReq } from '../interfaces';

export class LobbyTaskEntryBtn extends TaskEntryButtonBase {
  rewardNumTxt!: Label;
  rewardTipContaier!: SceneNode;

  protected override onNoReward(): void {
    this.rewardTipContaier.active = false;
  }

  protected override onHasReward(count: number): void {
    this.rewardNumTxt.text = `${count}`;
    this.rewardTipContaier.active = true;
  }
}

export class TaskButtonHandler extends Component {
  getRewardHandler(): void {
    send(ITaskRewardReq, { taskId: '' });
  }
}

// Unused: a button that opens the task window and shows the number of rewards, and one that claims a reward.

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

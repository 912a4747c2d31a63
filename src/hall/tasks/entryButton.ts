import { type ClipPlayer, Component, clock, log, type Timer } from '../../engine';
import { objectMgr } from '../../framework';
import { openOnce } from '../../toolkit';
import { ITaskEntryButton, ITaskHandler, ITaskListView, TaskPopView } from './interfaces';

/** Opens the task window. Subclasses show whether rewards can be claimed. */
export class TaskEntryButtonBase extends Component implements ITaskEntryButton {
  /** Duration of the window's fade-out, in seconds. The task list is cleared afterwards. */
  fadeOut!: number;
  private clearing?: Timer;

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
    if (!openOnce(TaskPopView, () => this.onWindowClosed())) return;
    this.clearing?.stop();
    objectMgr.Single(ITaskHandler).onUIOpened();
  }

  protected onNoReward(): void {}
  protected onHasReward(_count: number): void {}

  private onWindowClosed(): void {
    this.clearing = clock.after(this.fadeOut, () => this.clearList());
    objectMgr.Single(ITaskHandler).onUIClosed();
  }

  private clearList(): void {
    const [list] = objectMgr.GetNewedObjects(ITaskListView);
    if (!list) return;
    log('任务窗口关闭时回收item');
    list.Clear();
  }
}

/** Opens the task window. The button is animated while a reward can be claimed. */
export class TaskGameEntryBtn extends TaskEntryButtonBase {
  aniNode!: ClipPlayer;

  protected override onNoReward(): void {
    this.aniNode.set('animation1', true);
  }

  protected override onHasReward(): void {
    this.aniNode.set('animation2', true);
  }
}

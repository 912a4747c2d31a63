import { Component } from '../../engine';
import { objectMgr } from '../../framework';
import { IGameingBus } from '../../table/round/interfaces';
import { APopupView, IPopUpBus } from '../../toolkit';

/** Seconds for which the pop-up may cover the round. */
const READ_TIME = 3;

/**
 * Closes its pop-up by itself if the pop-up covers a running round. This happens if the player starts a round
 * while a video is still loading, and then receives the reward, or starts the round on another phone.
 */
export class CloseInRound extends Component {
  private covered = 0;

  start(): void {
    this.popUp?.onOpen.Add(() => {
      this.covered = 0;
    });
  }

  update(dt: number): void {
    if (!objectMgr.Single(IGameingBus).isRun()) return;
    this.covered += dt;
    if (this.covered >= READ_TIME) this.closeView();
  }

  /** Has to do the same as the button with which the player closes the pop-up. */
  protected closeView(): void {
    if (this.popUp) objectMgr.Single(IPopUpBus).SetActive(this.popUp.getType(), false);
  }

  private get popUp(): APopupView | undefined {
    return this.node.closest(APopupView);
  }
}

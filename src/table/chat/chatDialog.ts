/*
 * Keeps one open flag for the chat dialog and pushes each change to the registered view; toggling
 * opens the dialog only during a round, while closing works at any time.
 */
import { AutoBind, objectMgr } from '../../framework';
import { IActivableViewBus } from '../../toolkit';
import { IGameingBus } from '../round/interfaces';
import { IChatsActiveView, IChatsViewTri } from './interfaces';

@AutoBind(IChatsViewTri)
export class ChatsViewTri implements IChatsViewTri {
  private active = false;

  Run(): void {
    this.set(!this.active && objectMgr.Single(IGameingBus).isRun());
  }

  Close(): void {
    this.set(false);
  }

  private set(active: boolean): void {
    this.active = active;
    objectMgr.Single(IActivableViewBus).SetActive(IChatsActiveView, active);
  }
}

// Unused: a loading overlay with a progress bar, and components that register and unregister other overlays.

import { animate, Component, type Sprite } from '../../engine';
import { Action, objectMgr } from '../../framework';
import { ILoadingView } from '../interfaces';
import { LoadingViewEx } from '../loadingOverlay';

/** A progress bar that fills once. Its node is destroyed when the bar is full and `hide` has been called. */
export class LoadingView extends Component implements ILoadingView {
  prograss!: Sprite;
  animTime = 1;
  onHide = new Action();
  private hideRequested = false;

  start(): void {
    objectMgr.AddToNewed(ILoadingView, this);
  }

  onEnable(): void {
    animate(this.node)
      .wait(this.animTime, ratio => {
        this.prograss.filled = ratio;
      })
      .call(() => this.hide())
      .start();
  }

  /** Does nothing, because this overlay is visible from the start. */
  show(): void {}

  hide(): void {
    if (!this.hideRequested) {
      this.hideRequested = true;
      return;
    }
    this.onHide.Invoke();
    this.node.destroy();
  }
}

/** Registers an inactive overlay, which cannot register itself. */
export class LoadingProvider extends Component {
  loading?: LoadingViewEx;

  start(): void {
    if (this.loading) objectMgr.AddToNewed(ILoadingView, this.loading);
    this.destroy();
  }
}

/** Unregisters a loading overlay when the overlay is hidden. */
export class LoadingAutoRemove extends Component {
  start(): void {
    const overlay = this.node.get(LoadingViewEx);
    overlay?.onHide.Add(() => overlay.removeSelf());
  }
}

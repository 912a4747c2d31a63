// Spare: alternatives to the overlay in loadingOverlay.ts.

import { animate, Component, type Sprite } from '../../engine';
import { Action, objectMgr } from '../../framework';
import { ILoadingView } from '../interfaces';
import { LoadingViewEx } from '../loadingOverlay';

/** Fills its progress bar once. It is destroyed when the bar is full and `hide` has been called. */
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

  /** Does nothing: the overlay is visible from the start. */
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

/** Registers an overlay that has never been shown. */
export class LoadingProvider extends Component {
  loading?: LoadingViewEx;

  start(): void {
    if (this.loading) objectMgr.AddToNewed(ILoadingView, this.loading);
    this.destroy();
  }
}

/** Makes the overlay on its node single-use. */
export class LoadingAutoRemove extends Component {
  start(): void {
    const overlay = this.node.get(LoadingViewEx);
    overlay?.onHide.Add(() => overlay.removeSelf());
  }
}

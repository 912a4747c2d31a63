// Spare: other overlays than that of waitingNotice.ts.

import { animate, Component, type Sprite } from '../../engine';
import { Action, objectMgr } from '../../framework';
import { ILoadingView } from '../interfaces';
import { LoadingViewEx } from '../waitingNotice';

/** Fills its bar once and goes when it is full and somebody has asked it to hide, whichever comes last. */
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

  /** It shows from the start. */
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

/** Makes an overlay known before that has ever been shown. */
export class LoadingProvider extends Component {
  loading?: LoadingViewEx;

  start(): void {
    if (this.loading) objectMgr.AddToNewed(ILoadingView, this.loading);
    this.destroy();
  }
}

/** The overlay beside it serves once. */
export class LoadingAutoRemove extends Component {
  start(): void {
    const overlay = this.node.get(LoadingViewEx);
    overlay?.onHide.Add(() => overlay.removeSelf());
  }
}

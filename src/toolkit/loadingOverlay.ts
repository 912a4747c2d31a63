import { Component, type Label, type Timer } from '../engine';
import { Action, AutoBind, objectMgr, Remove } from '../framework';
import { ILoadingBus, ILoadingView, type LoadingArgs } from './interfaces';
import { ActivableView } from './showHide';

/** Shows and hides the loading overlay. All features share it, so each call overrides the previous one. */
@AutoBind(ILoadingBus)
export class LodingBus implements ILoadingBus {
  Show(arg?: LoadingArgs): void {
    for (const view of objectMgr.GetNewedObjects(ILoadingView)) view.show(arg);
  }

  Hide(): void {
    // This loop needs a copy, because an overlay may remove itself from the list when it is hidden.
    for (const view of [...objectMgr.GetNewedObjects(ILoadingView)]) view.hide();
  }
}

/** Covers the screen while the player has to wait for the server. */
export class LoadingViewEx extends ActivableView implements ILoadingView {
  onHide = new Action();
  tipTxt!: Label;
  private end?: Timer;

  start(): void {
    if (!this.isAdded()) objectMgr.AddToNewed(ILoadingView, this);
  }

  show(arg?: LoadingArgs): void {
    this.active = true;
    this.tipTxt.text = arg?.msg ?? '';
    this.end?.stop();
    if (arg?.most) this.end = this.after(arg.most, () => this.hide());
  }

  hide(): void {
    this.end?.stop();
    this.onHide.Invoke();
    this.active = false;
  }

  removeSelf(): void {
    Remove(objectMgr.GetNewedObjects(ILoadingView), this);
  }

  isAdded(): boolean {
    return objectMgr.GetNewedObjects(ILoadingView).includes(this);
  }
}

export class LoadingRotate extends Component {
  /** Rotation speed in degrees per second. */
  speed = 90;

  update(dt: number): void {
    this.node.angle += this.speed * dt;
  }
}

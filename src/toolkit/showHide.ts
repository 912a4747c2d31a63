import {
  animate,
  Button,
  type Class,
  Component,
  IgnoreTouches,
  type SceneNode,
  stage,
  stopAnimations,
} from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { type IActivableView, IActivableViewBus } from './interfaces';

/** Shows and hides a view. Can also hide or disable buttons outside the view while the view is visible. */
export class ActivableView extends Component implements IActivableView {
  viewNode!: SceneNode;
  /** Hidden while the view is visible. */
  extractBtn?: SceneNode;
  /** The button on this node is disabled while the view is visible. */
  settingBtn?: SceneNode;
  /** Shown and hidden together with the view. */
  uiHead?: SceneNode;

  get active(): boolean {
    return this.viewNode.active;
  }

  set active(active: boolean) {
    this.viewNode.active = active;
    if (this.extractBtn) this.extractBtn.active = !active;
    const setting = this.settingBtn?.get(Button);
    if (setting) setting.enabled = !active;
    if (this.uiHead) this.uiHead.active = active;
  }
}

@AutoBind(IActivableViewBus)
export class ActivableViewBus implements IActivableViewBus {
  SetActive(type: Class<IActivableView>, active: boolean): void {
    for (const view of objectMgr.GetNewedObjects(type)) view.active = active;
  }
}

/** Hides the `ActivableView` on the same node when the node is loaded. */
export class HideOnLoad extends Component {
  onLoad(): void {
    const view = this.node.get(ActivableView);
    if (view) view.active = false;
  }
}

/**
 * Keeps its node invisible until all its images and fonts have loaded, so that it does not appear in parts. The
 * invisible node ignores touches.
 */
export class HideUntilComplete extends IgnoreTouches {
  onEnable(): void {
    this.hide(true);
    stage.loadContent(this.node).then(() => this.hide(false));
  }

  private hide(hidden: boolean): void {
    this.node.opacity = hidden ? 0 : 255;
    this.on = hidden;
  }
}

/** Hides its node `time` seconds after the node was first shown. */
export class TimerClose extends Component {
  time = 1;

  start(): void {
    this.after(this.time, () => {
      this.node.active = false;
    });
  }
}

/** Shows its node instead of `place`, at the same position. While `place` is inactive, the node is at (0, 0). */
export class TakePlace extends Component {
  place!: SceneNode;
  /** Time for which `place` fades out and in again, in seconds. */
  fadeTime = 0.15;

  onEnable(): void {
    this.update();
    this.fadePlace(0);
  }

  onDisable(): void {
    this.fadePlace(255);
  }

  update(): void {
    if (this.place.shown) this.node.worldPosition = this.place.worldPosition;
    else this.node.position = { x: 0, y: 0 };
  }

  private fadePlace(opacity: number): void {
    stopAnimations(this.place);
    animate(this.place).to({ opacity }, this.fadeTime).start();
  }
}

/** Shows `operateNode` while `targetNode` is active. If `isInverse` is set, hides `operateNode` instead. */
export class ActiveWith extends Component {
  targetNode?: SceneNode;
  operateNode?: SceneNode;
  isInverse = false;

  update(): void {
    if (this.targetNode && this.operateNode) {
      this.operateNode.active = this.targetNode.active !== this.isInverse;
    }
  }
}

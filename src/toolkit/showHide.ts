import { Button, type Class, Component, type SceneNode } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { type IActivableView, IActivableViewBus } from './interfaces';

/** Shows and hides one node; a view that covers the screen also takes the controls around it along. */
export class ActivableView extends Component implements IActivableView {
  viewNode!: SceneNode;
  /** Hidden while the view shows. */
  extractBtn?: SceneNode;
  /** Its button is dead while the view shows. */
  settingBtn?: SceneNode;
  /** Shown with the view. */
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

/** The view beside it starts hidden. */
export class HideOnLoad extends Component {
  onLoad(): void {
    const view = this.node.get(ActivableView);
    if (view) view.active = false;
  }
}

/** Its node hides some seconds after it has first shown. */
export class TimerClose extends Component {
  time = 1;

  start(): void {
    this.after(this.time, () => {
      this.node.active = false;
    });
  }
}

/** Each time its node shows, it stands where `place` is, if that shows too; otherwise where its parent is. */
export class StandsAt extends Component {
  place!: SceneNode;

  onEnable(): void {
    if (this.place.shown) this.node.worldPosition = this.place.worldPosition;
    else this.node.position = { x: 0, y: 0 };
  }
}

/** One node shows while another one is switched on, or with `isInverse` while it is off. */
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

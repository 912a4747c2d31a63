import { type Button, type Class, Component, clock, stage } from '../engine';
import { Action, AutoBind, objectMgr } from '../framework';
import { AnimView } from './animation';
import { ButtonAction } from './buttons';
import { type IActivableView, IPopUpBus, type IPopUpView, type PopupType } from './interfaces';
import { ActivableView } from './showHide';

/** Base of every pop-up: features open and close it by its class. */
export abstract class APopupView extends Component implements IPopUpView {
  onOpen = new Action();
  onClose = new Action();

  get activable(): IActivableView | undefined {
    return this.node.get(ActivableView);
  }

  /** The own class. */
  getType(): PopupType {
    throw new Error('Method not implemented.');
  }

  onLoad(): void {
    objectMgr.AddToNewed(this.getType(), this);
  }
}

/** A pop-up that others know by an abstract class. */
export class PopupOf extends APopupView {
  type!: PopupType;

  override getType(): PopupType {
    return this.type;
  }
}

export class PopupBus implements IPopUpBus {
  GetPopup<T extends IPopUpView>(type: Class<T>): T | null {
    return objectMgr.GetNewedObjects(type)[0] ?? null;
  }

  SetActive(type: PopupType, active: boolean, _delay?: number): void {
    this.SetActiveImmediately(type, active);
  }

  SetActiveImmediately(type: PopupType, active: boolean): void {
    for (const popup of [...objectMgr.GetNewedObjects(type)]) {
      if (popup.activable) popup.activable.active = active;
      (active ? popup.onOpen : popup.onClose).Invoke();
    }
  }
}

/** Lets pop-ups wait for each other. Every change still passes through `SetActiveImmediately`. */
@AutoBind(IPopUpBus)
export class QueuedPopBus extends PopupBus {
  /** Openings that wait. */
  private queue: (() => void)[] = [];
  /** A pop-up is open that did not have to wait. One that came from the queue keeps nobody waiting. */
  private busy = false;

  constructor() {
    super();
    // Pop-ups only go with their scene. Nobody can close them any more, so nothing may wait for that.
    stage.onDestroyed(component => {
      if (!(component instanceof APopupView)) return;
      this.queue = [];
      this.busy = false;
    });
  }

  SetActive(type: PopupType, active: boolean, delay = 0): void {
    if (!active) {
      super.SetActive(type, false);
      clock.after(delay, () => this.doQueue());
      return;
    }
    if (!this.GetPopup(type)) return;
    const open = () => void clock.after(delay, () => super.SetActive(type, true));
    if (this.busy || this.queue.length > 0) this.queue.push(open);
    else {
      this.busy = true;
      open();
    }
  }

  /** Opens the one that has waited longest. */
  doQueue(): void {
    this.busy = false;
    this.queue.shift()?.();
  }
}

/** Plays the animation of the pop-up's node at each opening. */
export class PopupAnimView extends Component {
  start(): void {
    this.node.get(APopupView)?.onOpen.Add(() => this.node.get(AnimView)?.Play());
  }
}

/** The close button of a pop-up: the next one in line may open. */
export class PopupCloseBtn extends Component {
  cloneBtn!: Button;
  /** Seconds before the next waiting pop-up is opened. */
  delayOpenNext = 0;
  /** What a click does; it can be replaced for a while. */
  buttonAction!: ButtonAction;

  start(): void {
    this.buttonAction = new ButtonAction(this.cloneBtn);
    this.buttonAction.onClick.Add(() => {
      const popup = this.node.get(APopupView);
      if (popup) objectMgr.Single(IPopUpBus).SetActive(popup.getType(), false, this.delayOpenNext);
    });
  }
}

/** Buttons that close the pop-up at once and leave those in line waiting. */
export class PopupCloseImdBtn extends Component {
  cloneBtns: Button[] = [];

  start(): void {
    for (const button of this.cloneBtns) button.node.on('click', () => this.close());
  }

  private close(): void {
    const popup = this.node.get(APopupView);
    if (popup) objectMgr.Single(IPopUpBus).SetActiveImmediately(popup.getType(), false);
  }
}

import { type Button, type Class, Component, clock, stage } from '../engine';
import { Action, AutoBind, objectMgr } from '../framework';
import { AnimView } from './animation';
import { ButtonAction } from './buttons';
import { type IActivableView, IPopUpBus, type IPopUpView, type PopupType } from './interfaces';
import { ActivableView } from './showHide';

/** Base class of all pop-ups. Other modules open and close a pop-up by its type. */
export abstract class APopupView extends Component implements IPopUpView {
  onOpen = new Action();
  onClose = new Action();

  get activable(): IActivableView | undefined {
    return this.node.get(ActivableView);
  }

  /** Returns the type that identifies the pop-up. */
  getType(): PopupType {
    throw new Error('Method not implemented.');
  }

  onLoad(): void {
    objectMgr.AddToNewed(this.getType(), this);
  }
}

/** A pop-up whose type is set in the scene data, instead of by a subclass. */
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

  IsOpen(type: PopupType): boolean {
    return this.GetPopup(type)?.activable?.active === true;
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

/** Opens pop-ups one after another. */
@AutoBind(IPopUpBus)
export class QueuedPopBus extends PopupBus {
  private queue: (() => void)[] = [];
  /** True while a pop-up that did not come from the queue is open. New pop-ups then have to wait. */
  private busy = false;
  /** Pop-ups that were opened by `SetActive` and are still open. */
  private readonly opened = new Set<PopupType>();

  constructor() {
    super();
    // When the scene changes, the queue must not wait for destroyed pop-ups to close.
    stage.onDestroyed(component => {
      if (!(component instanceof APopupView)) return;
      this.queue = [];
      this.busy = false;
      this.opened.clear();
    });
  }

  SetActive(type: PopupType, active: boolean, delay = 0): void {
    if (!active) {
      const isOnTop = this.coversAnother(type);
      super.SetActive(type, false);
      if (!isOnTop) clock.after(delay, () => this.doQueue());
      return;
    }
    if (!this.GetPopup(type)) return;
    const open = () => {
      this.opened.add(type);
      clock.after(delay, () => super.SetActive(type, true));
    };
    if (this.busy || this.queue.length > 0) this.queue.push(open);
    else {
      this.busy = true;
      open();
    }
  }

  override SetActiveImmediately(type: PopupType, active: boolean): void {
    if (!active) this.opened.delete(type);
    super.SetActiveImmediately(type, active);
  }

  private coversAnother(type: PopupType): boolean {
    return this.IsOpen(type) && this.opened.size > 0 && !this.opened.has(type);
  }

  /** Opens the first pop-up in the queue. */
  doQueue(): void {
    this.busy = false;
    this.queue.shift()?.();
  }
}

/** Plays the animation on the pop-up's node each time the pop-up opens. */
export class PopupAnimView extends Component {
  start(): void {
    this.node.get(APopupView)?.onOpen.Add(() => this.node.get(AnimView)?.Play());
  }
}

/** A button that closes its pop-up and then opens the next one in the queue. */
export class PopupCloseBtn extends Component {
  cloneBtn!: Button;
  /** Pause before the next pop-up opens, in seconds. */
  delayOpenNext = 0;
  buttonAction!: ButtonAction;

  start(): void {
    this.buttonAction = new ButtonAction(this.cloneBtn);
    this.buttonAction.onClick.Add(() => {
      const popup = this.node.get(APopupView);
      if (popup) objectMgr.Single(IPopUpBus).SetActive(popup.getType(), false, this.delayOpenNext);
    });
  }
}

/** Buttons that close their pop-up without opening the next one in the queue. */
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

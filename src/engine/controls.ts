import { Component } from './component';
import { drawn } from './drawables';
import { compose, type Matrix, multiply, type Point } from './matrix';
import type { SceneNode } from './node';
import type { TouchInfo } from './touch';

/** Takes the touches on its node's rectangle. The hooks are for the touch dispatcher to call. */
export abstract class Control extends Component {
  /** Whether it keeps touches from what lies behind: also while it is switched off. */
  get takesTouches(): boolean {
    return true;
  }

  /** The finger went down on it (true); it was lifted, left the node or was cancelled (false). */
  onPress?(pressed: boolean): void;
  /** Pressed and released over it; comes after all `up` listeners. */
  onTap?(touch: TouchInfo): void;
  /**
   * The finger, which went down at `from`, moved; innermost control first, world points. True takes the touch over:
   * the others get `cancel`, and all further moves come here, until `onPress(false)`.
   */
  onDrag?(from: Point, to: Point): boolean;
}

export class Button extends Control {
  /** How far every pressed button sinks, and how large it still is. */
  static pressedLook = { sinks: 0, scale: 1 };

  interactable = true;
  /** Handlers set in the data; they run before the `click` listeners. */
  clicks: ((touch: TouchInfo) => void)[] = [];

  /** The finger holds it down. */
  @drawn pressed = false;

  /** Where it is drawn; the node's own values stay. */
  get drawnMatrix(): Matrix {
    const { matrix } = this.node;
    if (!this.pressed) return matrix;
    const { sinks, scale } = Button.pressedLook;
    return multiply({ ...matrix, y: matrix.y - sinks }, compose({ x: 0, y: 0 }, 0, scale, scale));
  }

  onPress(pressed: boolean): void {
    this.pressed = pressed && this.interactable;
  }

  onTap(touch: TouchInfo): void {
    if (!this.interactable) return;
    for (const click of this.clicks) click(touch);
    this.node.emit('click', touch);
  }

  onDisable(): void {
    this.pressed = false;
  }
}

/** A box to tick. */
export class Toggle extends Control {
  /** Shown while checked. */
  mark?: SceneNode;

  private _checked = false;

  get checked(): boolean {
    return this._checked;
  }

  set checked(on: boolean) {
    this._checked = on;
    if (this.mark) this.mark.active = on;
  }

  onLoad(): void {
    this.checked = this._checked;
  }

  onTap(touch: TouchInfo): void {
    this.checked = !this._checked;
    this.node.emit('toggle', touch);
  }
}

/** Takes every touch on its rectangle, so that nothing behind gets one. */
export class TouchBlock extends Control {
  override get takesTouches(): boolean {
    return this.enabled;
  }
}

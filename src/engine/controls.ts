import { Component } from './component';
import { drawn } from './drawables';
import { compose, type Matrix, multiply, type Point } from './matrix';
import type { SceneNode } from './node';
import type { TouchInfo } from './touch';

/** Takes touches on the rectangle of its node. Its callbacks are called by touch.ts. */
export abstract class Control extends Component {
  /** Whether it keeps touches from the nodes behind it, by default even while it is disabled. */
  get takesTouches(): boolean {
    return true;
  }

  /** The finger went down on the control (true), or was lifted, moved off it or cancelled (false). */
  onPress?(pressed: boolean): void;
  /** The control was pressed and released. Called after all `up` listeners. */
  onTap?(touch: TouchInfo): void;
  /**
   * The finger, which went down at `from`, has moved to `to`, both in world coordinates. The innermost
   * control is asked first. Returning true takes over the touch: all other nodes get `cancel`, and this
   * control gets all further moves until `onPress(false)`.
   */
  onDrag?(from: Point, to: Point): boolean;
}

export class Button extends Control {
  /** How far pressed buttons move down, and how they are scaled. */
  static pressedStyle = { drop: 0, scale: 1 };

  interactable = true;
  /** Handlers from scene data, called before the `click` listeners. */
  clicks: ((touch: TouchInfo) => void)[] = [];

  @drawn pressed = false;

  /** The matrix with which the button is drawn. Pressing it does not change the node itself. */
  get drawnMatrix(): Matrix {
    const { matrix } = this.node;
    if (!this.pressed) return matrix;
    const { drop, scale } = Button.pressedStyle;
    return multiply({ ...matrix, y: matrix.y - drop }, compose({ x: 0, y: 0 }, 0, scale, scale));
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

/** A checkbox. */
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

/** Keeps all touches on its rectangle from the nodes behind it. */
export class TouchBlock extends Control {
  override get takesTouches(): boolean {
    return this.enabled;
  }
}

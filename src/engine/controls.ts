import { Component } from './component';
import { drawn } from './drawables';
import { compose, type Matrix, multiply, type Point } from './matrix';
import type { SceneNode } from './node';
import type { TouchInfo } from './touch';

/** A component that receives touches on its node's rectangle. Its `on...` methods are called by touch.ts. */
export abstract class Control extends Component {
  /**
   * Widens the touch area beyond the node's rectangle: left, top, right, bottom. The touch areas of neighbouring
   * controls should not overlap.
   */
  touchMargin: readonly [number, number, number, number] = [0, 0, 0, 0];

  /** If true, nodes behind the control receive no touches. True by default, even for a disabled control. */
  get takesTouches(): boolean {
    return true;
  }

  /** Whether a finger can press the control. By default, this applies to all controls that react to a tap. */
  get pressable(): boolean {
    return this.enabled && this.onTap !== undefined;
  }

  /** Called with true when a finger presses the control, and with false when the press ends. */
  onPress?(pressed: boolean): void;
  /** Called when the player has tapped the control, after all `up` listeners. */
  onTap?(touch: TouchInfo): void;
  /**
   * Called when the finger moves. `from` is the point where the touch began, and `to` is the finger's current
   * position. A control that returns true takes over the touch: all other nodes receive `cancel`.
   */
  onDrag?(from: Point, to: Point): boolean;
  /** Called when the control stops following the finger, even if the touch has been cancelled. */
  onDrop?(): void;
}

export class Button extends Control {
  /** A pressed button moves down by `drop` design units and is drawn at this `scale`. */
  static pressedStyle = { drop: 0, scale: 1 };

  interactable = true;
  /** Handlers from scene data, called before the `click` listeners. */
  clicks: ((touch: TouchInfo) => void)[] = [];

  @drawn pressed = false;

  /** The node's matrix, or a modified copy while the button is pressed. The node itself does not change. */
  get drawnMatrix(): Matrix {
    const { matrix } = this.node;
    if (!this.pressed) return matrix;
    const { drop, scale } = Button.pressedStyle;
    return multiply({ ...matrix, y: matrix.y - drop }, compose({ x: 0, y: 0 }, 0, scale, scale));
  }

  override get pressable(): boolean {
    return super.pressable && this.interactable;
  }

  onPress(pressed: boolean): void {
    this.pressed = pressed;
  }

  onTap(touch: TouchInfo): void {
    for (const click of this.clicks) click(touch);
    this.node.emit('click', touch);
  }

  onDisable(): void {
    this.pressed = false;
  }
}

/** A checkbox. */
export class Toggle extends Control {
  /** The check mark, which is visible while the box is checked. */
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

/**
 * While `on` is true, touches on the node and its descendants have no effect, and do not reach the nodes behind them.
 * Windows use this component when they appear.
 */
export class IgnoreTouches extends Component {
  on = false;
}

/** Takes all touches on its rectangle, so that the nodes behind it receive none. */
export class TouchBlock extends Control {
  override get takesTouches(): boolean {
    return this.enabled;
  }
}

import {
  animate,
  type ClipPlayer,
  Component,
  Drawable,
  type Point,
  type SceneNode,
  type Sequence,
  type Stack,
} from '../engine';
import type { IClearable } from '../framework';
import { AnimView, AnimViewGroup } from './animation';
import { easingOf } from './easings';
import type { IPlayEnd } from './interfaces';

// Times are in seconds. Positions are relative to the parent of the animated node.

export class ScaleAnimView extends AnimView implements IClearable, IPlayEnd {
  animNode!: SceneNode;
  startScale: Point = { x: 0.2, y: 0.2 };
  endScale: Point = { x: 1, y: 1 };
  animTime = 0.5;

  Play(): void {
    this.Clear();
    animate(this.animNode).to({ scale: this.endScale }, this.animTime, easingOf(this)).start();
  }

  Clear(): void {
    this.animNode.scale = this.startScale;
  }

  PlayEnd(): void {
    this.animNode.scale = this.endScale;
  }
}

/**
 * Moves a node by an offset, and later back by the same offset. Meanwhile, the layout may also move the node.
 */
abstract class ShiftAnimView extends AnimView implements IClearable {
  animNode!: SceneNode;
  animTime = 0.5;
  private _shift: Point = { x: 0, y: 0 };

  get shift(): Point {
    return this._shift;
  }

  set shift(to: Point) {
    const { x, y } = this.animNode.position;
    this.animNode.position = { x: x + to.x - this._shift.x, y: y + to.y - this._shift.y };
    this._shift = to;
  }

  /** The offset at the end of the animation. */
  protected abstract get distance(): Point;

  Play(): void {
    this.Clear();
    animate<ShiftAnimView>(this).to({ shift: this.distance }, this.animTime, easingOf(this)).start();
  }

  Clear(): void {
    this.shift = { x: 0, y: 0 };
  }
}

export class MoveAnimView extends ShiftAnimView {
  direction: Point = { x: 0, y: 20 };

  protected get distance(): Point {
    return this.direction;
  }
}

export class MoveToAnimView extends AnimView implements IClearable {
  animNode!: SceneNode;
  from: Point = { x: 0, y: 0 };
  to: Point = { x: 0, y: 20 };
  animTime = 0.5;

  Play(): void {
    this.Clear();
    animate(this.animNode).to({ position: this.to }, this.animTime, easingOf(this)).start();
  }

  Clear(): void {
    this.animNode.position = this.from;
  }
}

/** Moves a node to the position that `target` has when the animation starts. */
export class MoveToTargetAnimView extends ShiftAnimView implements IPlayEnd {
  target!: SceneNode;

  PlayEnd(): void {
    this.Clear();
    this.shift = this.distance;
  }

  protected get distance(): Point {
    const { position, parent } = this.animNode;
    const { worldPosition } = this.target;
    const end = parent?.toLocal(worldPosition) ?? worldPosition;
    return { x: end.x - position.x, y: end.y - position.y };
  }
}

/** Swings a node to one side, twice as far to the other side, and back. */
export class WobbleAnimView extends AnimView implements IClearable {
  animNode!: SceneNode;
  /** Number of repetitions after the first swing. */
  repeatCount = 2;
  offsetAngle = 30;
  time = 0.2;
  private _swing = 0;

  /** Current angle of the swing. Added to the node's angle, so that several steps can swing the same node. */
  get swing(): number {
    return this._swing;
  }

  set swing(to: number) {
    this.animNode.angle += to - this._swing;
    this._swing = to;
  }

  Play(): void {
    const { offsetAngle, time } = this;
    const ease = easingOf(this);
    animate<WobbleAnimView>(this)
      .to({ swing: offsetAngle }, time, ease)
      .to({ swing: -2 * offsetAngle }, 2 * time, ease)
      .to({ swing: 0 }, time, ease)
      .times(1 + this.repeatCount)
      .start();
  }

  Clear(): void {
    this.swing = 0;
  }
}

/** Lets animations change the opacity of an image or a label. */
export class AlphaAnimView extends Component {
  private drawable?: Drawable;

  /** Opacity from 0 to 1. */
  get alpha(): number {
    return (this.find()?.color.a ?? 255) / 255;
  }

  set alpha(alpha: number) {
    const drawable = this.find();
    if (drawable) drawable.color = { ...drawable.color, a: alpha * 255 };
  }

  private find(): Drawable | undefined {
    this.drawable ??= this.node.get(Drawable);
    return this.drawable;
  }
}

export class AlphaAnim extends AnimView implements IClearable {
  anim?: AlphaAnimView;
  animTime = 0.5;
  fromAlpha = 0;
  toAlpha = 1;

  Play(): void {
    this.Clear();
    if (this.anim) animate(this.anim).to({ alpha: this.toAlpha }, this.animTime).start();
  }

  Clear(): void {
    if (this.anim) this.anim.alpha = this.fromAlpha;
  }
}

/** Animates the gap between the items of each row in `animLayouts`. */
export class LayoutSpaceXToAnim extends AnimView implements IClearable {
  animLayouts: Stack[] = [];
  from = 0;
  to = 10;
  animTime = 0.5;

  Play(): void {
    this.Clear();
    const ease = easingOf(this);
    for (const row of this.animLayouts) animate(row).to({ gap: this.to }, this.animTime, ease).start();
  }

  Clear(): void {
    for (const row of this.animLayouts) row.gap = this.from;
  }
}

export class SpineAnimView extends AnimView {
  isLoop = false;
  spineAnim!: ClipPlayer;
  animName = 'animation';

  Play(): void {
    this.spineAnim.set(this.animName, this.isLoop);
  }
}

/** Shows a node for `delayTime` seconds or, if `inverse` is set, hides it for `delayTime` seconds. */
export class ActiveAnimView extends AnimView {
  animNode!: SceneNode;
  inverse = false;
  delayTime = 0.5;
  private tween?: Sequence;

  Play(): void {
    const { animNode, inverse } = this;
    animNode.active = !inverse;
    this.tween?.stop();
    this.tween = animate(animNode)
      .wait(this.delayTime)
      .call(() => {
        animNode.active = inverse;
      });
    this.tween.start();
  }
}

export class DestroyAnimView extends AnimView {
  delay = 1;
  destroyNode?: SceneNode;

  Play(): void {
    const node = this.destroyNode;
    if (node)
      animate(node)
        .wait(this.delay)
        .call(() => node.destroy())
        .start();
  }
}

/** Plays the animation of `animParentNode` after a delay. */
export class Delay extends AnimViewGroup {
  delayTime = 0.5;
  private tween?: Sequence;

  Play(): void {
    const anim = this.animParentNode.getAll(AnimView).find(step => step !== this);
    if (!anim) return;
    this.tween?.stop();
    this.tween = animate(this.animParentNode)
      .wait(this.delayTime)
      .call(() => anim.Play());
    this.tween.start();
  }
}

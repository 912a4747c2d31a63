import { Component, type SceneNode } from '../engine';
import { type IClearable, TypeHelper } from '../framework';
import type { IAnimView, IPlayEnd } from './interfaces';

/**
 * One step of an animation, configured in the scene data. Some steps implement `Clear`, which shows the
 * initial state, and `PlayEnd`, which shows the final state. Neither method stops a running animation.
 */
export abstract class AnimView extends Component implements IAnimView {
  Play(): void {
    throw new Error('Method not implemented.');
  }
}

/** Plays all animations attached to `animParentNode` and its descendants at the same time. */
export class AnimViewGroup extends AnimView implements IClearable, IPlayEnd {
  animParentNode!: SceneNode;
  private anims?: AnimView[];

  Play(): void {
    for (const anim of this.collect()) anim.Play();
  }

  Clear(): void {
    for (const anim of this.collect()) TypeHelper.TryClear(anim);
  }

  PlayEnd(): void {
    for (const anim of this.collect()) TypeHelper.TryPleyEnd(anim);
  }

  private collect(): AnimView[] {
    this.anims ??= this.animParentNode.getAllBelow(AnimView).filter(anim => anim !== this);
    return this.anims;
  }
}

export class AnimCaller extends AnimView {
  onFinishCallBack?: () => void;

  Play(): void {
    this.onFinishCallBack?.();
  }
}

import { Component, type SceneNode } from '../engine';
import { type IClearable, TypeHelper } from '../framework';
import type { IAnimView, IPlayEnd } from './interfaces';

/**
 * One step of an animation, configured in the scene data. Some steps can also jump to the start (`Clear`) or
 * the end (`PlayEnd`); neither stops a running animation. Of several steps on a node, the first is played.
 */
export abstract class AnimView extends Component implements IAnimView {
  Play(): void {
    throw new Error('Method not implemented.');
  }
}

/** Plays all steps on and below a node simultaneously. */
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

  /** Cached, so that replaying a large effect is cheap. */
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

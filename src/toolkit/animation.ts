import { Component, type SceneNode } from '../engine';
import { type IClearable, TypeHelper } from '../framework';
import type { IAnimView, IPlayEnd } from './interfaces';

/**
 * One step of an animation, set up in the scene data. Some steps also have `Clear` (back to the start at once)
 * and `PlayEnd` (to the end at once); neither stops what already runs. The animation of a node is its first step.
 */
export abstract class AnimView extends Component implements IAnimView {
  Play(): void {
    throw new Error('Method not implemented.');
  }
}

/** Plays all steps on and below a node at the same moment. Stands outside that node itself. */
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

  /** Searched once, so that replaying a large effect costs nothing. */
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

// Unused: an animation step that rotates a node.

import { animate, type SceneNode } from '../../engine';
import type { IClearable } from '../../framework';
import { AnimView } from '../animation';
import { easingOf } from '../easings';

export class AngleAnimView extends AnimView implements IClearable {
  animNode!: SceneNode;
  animTime = 0.5;
  fromAngle = 0;
  toAngle = 90;

  /**
   * Starts from whatever angle the node has now; `fromAngle` matters only to `Clear`. The call
   * returns at once, while the rotation takes `animTime` seconds.
   */
  Play(): void {
    animate(this.animNode).to({ angle: this.toAngle }, this.animTime, easingOf(this)).start();
  }

  Clear(): void {
    this.animNode.angle = this.fromAngle;
  }
}

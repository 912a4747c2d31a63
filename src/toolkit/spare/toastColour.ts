// Unused: an animation step that fades out a toast.

import { animate } from '../../engine';
import { AnimView } from '../animation';
import type { AlphaAnimView } from '../animationSteps';

export class ToastItemColorAnimView extends AnimView {
  time = 0.5;
  alpha!: AlphaAnimView;

  Play(): void {
    animate(this.alpha).to({ alpha: 0 }, this.time).start();
  }
}

import { Component, type SceneNode, stage } from '../engine';
import { objectMgr } from '../framework';
import { startButton } from './firstRound';
import { IGuideClickExtractModel } from './interfaces';
import { reportFinishGuide, reportShowGuide } from './reports';

/** Highlights one button and darkens the rest of the screen. The first touch anywhere removes the overlay. */
abstract class TapOverlay extends Component {
  /** A dark area with an opening for the highlighted button. */
  maskPanel!: SceneNode;
  /** The children of this node cover the screen around the highlighted button. */
  noForceTouchNodes!: SceneNode;

  /** `touchArea` covers the highlighted button and passes touches on to the button. */
  protected highlight(button: string, touchArea: SceneNode): void {
    touchArea.on(
      'down',
      touch => {
        touch.pass();
        this.leave(true);
      },
      true,
    );
    for (const area of this.noForceTouchNodes.children) area.on('down', () => this.leave(false), true);
    const target = stage.find(button);
    if (target) this.maskPanel.worldPosition = target.worldPosition;
  }

  protected leave(_onTarget: boolean): void {
    this.node.destroy();
  }
}

/** Highlights the button that opens the withdrawal page. */
export class GuideClickExtract extends TapOverlay {
  forceTouchNode!: SceneNode;

  start(): void {
    this.highlight('GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button', this.forceTouchNode);
    reportShowGuide(5);
  }

  protected override leave(onTarget: boolean): void {
    objectMgr.Single(IGuideClickExtractModel).isForceTouch = onTarget;
    reportFinishGuide(5);
    super.leave(onTarget);
  }
}

/** Highlights the button that starts the next round. */
export class GuideClickStartGame extends TapOverlay {
  touchNode!: SceneNode;

  start(): void {
    this.highlight(startButton, this.touchNode);
  }
}

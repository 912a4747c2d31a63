import { Component, type SceneNode, stage } from '../engine';
import { objectMgr } from '../framework';
import { startButton } from './firstRound';
import { IGuideClickExtractModel } from './interfaces';
import { reportFinishGuide, reportShowGuide } from './reports';

/** Covers the screen but for one button, and goes at the first touch. */
abstract class TapOverlay extends Component {
  /** Moved onto the button, with all that lies round it. */
  maskPanel!: SceneNode;
  /** Its children take the touches beside the button. */
  noForceTouchNodes!: SceneNode;

  protected await(way: SceneNode, button: string): void {
    way.on(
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

/** Shows the way to the withdrawal page. */
export class GuideClickExtract extends TapOverlay {
  forceTouchNode!: SceneNode;

  start(): void {
    this.await(this.forceTouchNode, 'GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button');
    reportShowGuide(5);
  }

  protected override leave(onTarget: boolean): void {
    objectMgr.Single(IGuideClickExtractModel).isForceTouch = onTarget;
    reportFinishGuide(5);
    super.leave(onTarget);
  }
}

/** Shows the way to the next round. */
export class GuideClickStartGame extends TapOverlay {
  touchNode!: SceneNode;

  start(): void {
    this.await(this.touchNode, startButton);
  }
}

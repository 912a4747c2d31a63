// Unused: celebrates a new level.

import { type ClipPlayer, Component, type Label, type SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import { ILevelRewardHandler } from '../../gifts/interfaces';

/** Plays an animation, and shows the new level after one second. */
export class UpLevelView extends Component {
  upLevelAni!: ClipPlayer;
  levelGround!: SceneNode;
  levelLayer!: SceneNode;
  levelTxt!: Label;

  onEnable(): void {
    this.show(false);
    this.upLevelAni.set('animation', false);
    this.after(1, () => {
      this.show(true);
      this.levelTxt.text = `${objectMgr.Single(ILevelRewardHandler).level}`;
    });
  }

  private show(active: boolean): void {
    this.levelGround.active = active;
    this.levelLayer.active = active;
  }
}

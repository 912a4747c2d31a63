/*
 * Shows the player's level and progress from one shared model, which other code fills. The views
 * learn of changes in different ways: one waits for `updateView`, the panel reads the model when
 * it is enabled, and the text component reads it in `update`.
 */
import { Component, type Label, type Sprite } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IUserLvInfo, IUserLvView } from './interfaces';
import { showAvatar } from './nameAndMoney';

@AutoBind(IUserLvInfo)
export class UserLvInfoModel implements IUserLvInfo {}

/** Shows the player's level next to the balance. */
export class UserLvView extends Component implements IUserLvView {
  lvLabel!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(IUserLvView, this);
  }

  updateView(): void {
    const { level } = objectMgr.Single(IUserLvInfo);
    // Until a level is known, the label keeps its present text.
    if (level !== undefined) this.lvLabel.text = `${level}级`;
  }
}

/** Panel with the progress towards the next level. */
export class userLvInfoPanel extends Component {
  rotia!: Label;
  lvLabel!: Label;
  head?: Sprite;
  /** Side length of the avatar. */
  headSize!: number;
  bar!: Sprite;

  start(): void {
    showAvatar(this.head, this.headSize);
  }

  onEnable(): void {
    const { level, level_percentage = '0%' } = objectMgr.Single(IUserLvInfo);
    // "35%" parses to 35 and fills 0.35 of the bar. Text without a leading number gives NaN, which
    // `|| 0` turns into an empty bar.
    this.bar.filled = Number.parseFloat(level_percentage) / 100 || 0;
    this.rotia.text = level_percentage;
    this.lvLabel.text = `等级:${level ?? ''}`;
  }

  onClose(): void {
    this.node.active = false;
  }
}

export class LevelText extends Component {
  lab!: Label;

  update(): void {
    const { level } = objectMgr.Single(IUserLvInfo);
    if (level !== undefined) this.lab.text = `${level}级`;
  }
}

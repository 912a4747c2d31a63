import { type ClipPlayer, Component, type Label, type SceneNode, type Sprite } from '../../engine/index';
import { AutoBind, IResLoader, objectMgr } from '../../framework/index';
import { ILevelRewardHandler } from '../gifts/interfaces';
import { ILobby, IUserLvInfo, IUserLvView } from './interfaces';

@AutoBind(IUserLvInfo)
export class UserLvInfoModel implements IUserLvInfo {}

/** The level beside the own money. */
export class UserLvView extends Component implements IUserLvView {
  lvLabel!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(IUserLvView, this);
  }

  updateView(): void {
    const { level } = objectMgr.Single(IUserLvInfo);
    if (level !== undefined) this.lvLabel.text = `${level}级`;
  }
}

const showHead = (head: Sprite | undefined, size?: number) => {
  const { headUrl } = objectMgr.Single(ILobby);
  if (head && headUrl) objectMgr.Single(IResLoader).downLoadSprite(head, headUrl, true, size, size);
};

/** How far the next level is. */
export class userLvInfoPanel extends Component {
  rotia!: Label;
  lvLabel!: Label;
  head?: Sprite;
  bar!: Sprite;

  start(): void {
    showHead(this.head, 124);
  }

  onEnable(): void {
    const { level, level_percentage = '0%' } = objectMgr.Single(IUserLvInfo);
    const range = Number.parseFloat(level_percentage) / 100 || 0;
    this.bar.fill = { axis: 'x', start: 0, ...this.bar.fill, range };
    this.rotia.text = level_percentage;
    this.lvLabel.text = `等级:${level ?? ''}`;
  }

  onClose(): void {
    this.node.active = false;
  }
}

export class headComponent extends Component {
  head?: Sprite;

  start(): void {
    showHead(this.head);
  }
}

/** The new level appears when the light has spread. */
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

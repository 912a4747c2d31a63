import { type ClipPlayer, Component, clock, log, type SceneNode } from '../engine';
import { objectMgr } from '../framework';
import { IMasterOperationView } from '../table/bidding/interfaces';
import { GuideCommand } from './commands';
import { IGuideModel } from './interfaces';
import { complete, type GuideSteps, point, reported, start } from './steps';

/** Seconds until the guide bids on behalf of a new player. */
export const BID_TIMEOUT = 9;
const TWO_POINTS = 2;

/** Path of the button that bids two points. */
export const bidButton =
  'GameCanvas_used/View/Game/Table/SelfTokenView/UserOperationView/View/UserOperation/MasterOperations/View/MasterOperation-002';

/** Guides the player through the first bid. */
export const guideConfig4: GuideSteps = {
  steps: [
    start('', () => {
      clock.after(1, () => {
        objectMgr.Single(IGuideModel).isShowGainView = true; // `guideConfig1` has set this to false
      });
    }),
    { ...point('叫2分', `${bidButton}/Button`, [257, 92], [100, 0], reported(3)), delateTime: 2 },
    complete('新手引导第一阶, 第2步,完成了', () => log('牌桌内,结束')),
  ],
};

export function bidForPlayer(): void {
  GuideCommand.forceCompletionTouchCB();
  objectMgr.Single(IMasterOperationView).Get(TWO_POINTS)?.onClick.Invoke();
  log('调用invoke');
}

/** During the first round, blocks the buttons for leaving the table. Touching one of them shows a hint. */
export class GuideBlokInput extends Component {
  clickNodes: SceneNode[] = [];
  tipsAnim!: ClipPlayer;

  onLoad(): void {
    for (const node of this.clickNodes) node.on('up', () => this.tipsAnim.play('tip'));
  }
}

import { type ClipPlayer, Component, clock, log, type SceneNode } from '../engine';
import { objectMgr } from '../framework';
import { IMasterOperationView } from '../table/bidding/interfaces';
import { GuideCommand } from './commands';
import { IGuideModel } from './interfaces';
import { complete, type GuideSteps, point, reported, start } from './steps';

/** Seconds in which a new player can call himself; then it is done for him. */
export const TIME_TO_CALL = 9;
const TWO_POINTS = 2;

/** Calls two points. */
export const callButton =
  'GameCanvas_used/View/Game/Table/SelfTokenView/UserOperationView/View/UserOperation/MasterOperations/View/MasterOperation-002';

/** The first bid. From now on rewards have their window. */
export const guideConfig4: GuideSteps = {
  steps: [
    start('', () => {
      clock.after(1, () => {
        objectMgr.Single(IGuideModel).isShowGainView = true;
      });
    }),
    { ...point('叫2分', `${callButton}/Button`, [257, 92], [100, 0], reported(3)), delateTime: 2 },
    complete('新手引导第一阶, 第2步,完成了', () => log('牌桌内,结束')),
  ],
};

export function callForHim(): void {
  GuideCommand.forceCompletionTouchCB();
  objectMgr.Single(IMasterOperationView).Get(TWO_POINTS)?.onClick.Invoke();
  log('调用invoke');
}

/** Keeps a new player at his first round; who touches what is closed is told so. */
export class GuideBlokInput extends Component {
  clickNodes: SceneNode[] = [];
  tipsAnim!: ClipPlayer;

  onLoad(): void {
    for (const node of this.clickNodes) node.on('up', () => this.tipsAnim.play('tip'));
  }
}

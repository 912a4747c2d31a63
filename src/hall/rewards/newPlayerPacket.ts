import {
  animate,
  ClipPlayer,
  Component,
  type Label,
  log,
  type SceneNode,
  stage,
  type Timer,
} from '../../engine';
import { objectMgr, send } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { APopupView, IPopUpBus, ISoundBus } from '../../toolkit';
import type { goldAnim } from './flyingCoins';
import { AuxiliaryType, GuideRedPacketPopUp, IAuxiliaryProto } from './interfaces';

/** Path of the balance icon, the target of the flying coins. */
const TARGET = 'GameCanvas_used/View/UI/MoneyView/Sprite';

/**
 * The red packet for new players. A tap claims the reward. Coins then fly to the balance, and the window
 * closes.
 */
export class GuideRedPacketView extends Component {
  click1!: SceneNode;
  /** Glow around the packet, shown after the player has tapped the packet. */
  clickSpineEffect!: ClipPlayer;
  numNumber!: Label;
  goldAnimCom!: goldAnim;
  /** Scale of the amount at the peak of its entrance animation. */
  largest!: number;
  /** Durations of the animation, in seconds. `leave` is the time from the claim until the window closes. */
  times!: { wait: number; grow: number; settle: number; leave: number };
  private disarm?: () => void;
  private closing?: Timer;

  /** Animates the amount only when the packet is shown for the first time. */
  onEnable(): void {
    if (this.disarm) return;
    this.reveal();
    this.arm();
    this.node.closest(APopupView)?.onOpen.Add(() => this.arm());
  }

  /** Allows one claim. Stops the timer that an earlier claim started. */
  private arm(): void {
    this.closing?.stop();
    this.disarm?.();
    this.disarm = this.click1.on('up', () => this.claim(), true);
  }

  private reveal(): void {
    const { largest, times } = this;
    const { node } = this.numNumber;
    this.numNumber.text = `${objectMgr.Single(IGuideModel).max_cash}`;
    this.clickSpineEffect.node.active = false;
    node.active = false;
    this.after(times.wait, () => {
      node.scale = { x: 0, y: 0 };
      node.active = true;
      animate(node)
        .to({ scale: { x: largest, y: largest } }, times.grow)
        .to({ scale: { x: 1, y: 1 } }, times.settle)
        .start();
    });
  }

  private claim(): void {
    const { ad_type } = objectMgr.Single(IGuideModel);
    send(IAuxiliaryProto, { type: AuxiliaryType.Lucky, ad_type, auxiliary_sub_id: '' });
    this.clickSpineEffect.node.active = true;
    animate(this.node)
      .wait(0.6)
      .call(() => objectMgr.Single(ISoundBus).Play({ url: 'audios/core/guideRedPackage' }))
      .start();
    const target = stage.find(TARGET);
    if (target) this.goldAnimCom.playAnimtion(target.worldPosition);
    else console.error(`无法找到红包节点,path:${TARGET}`);
    this.closing = this.after(this.times.leave, () => {
      objectMgr.Single(IPopUpBus).SetActiveImmediately(GuideRedPacketPopUp, false);
      log('完成了');
    });
  }
}

export enum AnimGroupEnum {
  /** The window shows a red packet. */
  One = 0,
  /** The window shows gold coins. */
  Two = 1,
}

const clips = {
  [AnimGroupEnum.One]: { entrance: 'hongbao_chuxian', idle: 'hongbao_daiji' },
  [AnimGroupEnum.Two]: { entrance: 'jinbi_chuxian', idle: 'jinbi_daiji' },
};

/** Plays the entrance animation when the node is shown, and then repeats the idle animation. */
export class GuideRedPacketSpinePlay extends Component {
  animGroup = AnimGroupEnum.One;

  onEnable(): void {
    const player = this.node.get(ClipPlayer);
    if (!player) return;
    const { entrance, idle } = clips[this.animGroup];
    player.onComplete = () => player.set(idle, true);
    player.set(entrance, false);
  }
}

/** Shows the nodes in `ndList` after a delay of `delayTime` seconds. */
export class DelayActive extends Component {
  delayTime = 1.5;
  ndList: (SceneNode | undefined)[] = [];

  onEnable(): void {
    this.show(false);
    animate(this.node)
      .wait(this.delayTime)
      .call(() => this.show(true))
      .start();
  }

  private show(active: boolean): void {
    for (const node of this.ndList) if (node) node.active = active;
  }
}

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

/** The coins fly to the player's balance. */
const TARGET = 'GameCanvas_used/View/UI/MoneyView/Sprite';

/** The red packet for new players. A tap claims it, and it closes when the coins have arrived. */
export class GuideRedPacketView extends Component {
  click1!: SceneNode;
  /** A glow around the packet after the tap. */
  clickSpineEffect!: ClipPlayer;
  numNumber!: Label;
  goldAnimCom!: goldAnim;
  /** The amount grows to this scale before it settles. */
  largest!: number;
  /** Durations in seconds: before the amount appears, its growth and settling, and from claim to closing. */
  times!: { wait: number; grow: number; settle: number; leave: number };
  private disarm?: () => void;
  private closing?: Timer;

  /** The amount is only animated the first time the packet is shown. */
  onEnable(): void {
    if (this.disarm) return;
    this.reveal();
    this.arm();
    this.node.closest(APopupView)?.onOpen.Add(() => this.arm());
  }

  /** Allows one claim per opening, even if the packet is reopened before the last claim has closed it. */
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
  /** A red packet. */
  One = 0,
  /** Gold coins. */
  Two = 1,
}

const clips = {
  [AnimGroupEnum.One]: { entrance: 'hongbao_chuxian', idle: 'hongbao_daiji' },
  [AnimGroupEnum.Two]: { entrance: 'jinbi_chuxian', idle: 'jinbi_daiji' },
};

/** Plays the entrance clip of the packet's content each time it is shown, and then loops the idle clip. */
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

/** Shows the nodes in `ndList` some time after its own node. */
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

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

/** Where the coins fly: to the own money. */
const TARGET = 'GameCanvas_used/View/UI/MoneyView/Sprite';

/** The first money of a new player. One touch claims it, and the packet closes when the coins have arrived. */
export class GuideRedPacketView extends Component {
  click1!: SceneNode;
  /** A light round the packet that has been touched. */
  clickSpineEffect!: ClipPlayer;
  numNumber!: Label;
  goldAnimCom!: goldAnim;
  /** The amount grows to this scale before it settles. */
  largest!: number;
  /** In seconds: until the amount comes, how long it grows and settles, and from the claim until the packet closes. */
  times!: { wait: number; grow: number; settle: number; leave: number };
  private disarm?: () => void;
  private closing?: Timer;

  /** The first time it shows, the amount comes out of the packet. */
  onEnable(): void {
    if (this.disarm) return;
    this.reveal();
    this.arm();
    this.node.closest(APopupView)?.onOpen.Add(() => this.arm());
  }

  /** Each opening is good for one claim, also while the one before is about to close the packet. */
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

/** What lies in the packet comes out each time it shows, and then stays in motion. */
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

/** Its nodes show a while after its own. */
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

import { animate, type ClipPlayer, Component, hex, Label, log, type SceneNode } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { PopupCloseBtn, type StateView } from '../../toolkit';
import { RewardType } from '../rewards/interfaces';
import { type ITurnTableItemView, ITurnTableModel, ITurnTableUIBus, ITurnTableUIView } from './interfaces';
import { missingRounds } from './roundsToDraw';

const PLAIN = hex('#c42b1a');
const WON = hex('#fff043');

const itemOf = (sector: SceneNode) => sector.find('Turn_ItemReward');
const labelOf = (sector: SceneNode) => itemOf(sector)?.find('desTxt')?.get(Label);

/** One sector. */
export class TurnTableItemView extends Component implements ITurnTableItemView {
  desTxt!: Label;
  typeStateView!: StateView;
  id = '';

  set des(v: string) {
    this.desTxt.text = v;
  }

  set type(v: number) {
    this.typeStateView.state = v;
  }
}

export class TurnTableUIView extends Component implements ITurnTableUIView {
  itemLayerNode!: SceneNode;
  desLabel!: Label;
  resultAni!: SceneNode;

  onLoad(): void {
    log('转盘onload被调用......');
    objectMgr.AddToNewed(ITurnTableUIView, this);
  }

  get itemLayer(): SceneNode {
    return this.itemLayerNode;
  }

  updTimeDes(): void {
    const model = objectMgr.Single(ITurnTableModel);
    this.desLabel.text = model.enableChouJiang() ? `剩余${model.available_quantity}次` : missingRounds(model);
  }

  setCloseBtnEnable(v: boolean): void {
    const close = this.node.get(PopupCloseBtn);
    if (close) close.cloneBtn.enabled = v;
  }

  setSelectItemColor(): void {
    const { rewardItemList = [], winId } = objectMgr.Single(ITurnTableModel);
    for (const sector of this.itemLayer.children.slice(0, rewardItemList.length)) {
      const label = labelOf(sector);
      if (label) label.color = itemOf(sector)?.get(TurnTableItemView)?.id === winId ? WON : PLAIN;
    }
  }

  resetLabelColor(): void {
    for (const sector of this.itemLayer.children) {
      const label = labelOf(sector);
      if (label) label.color = PLAIN;
    }
  }

  /** The video decides. */
  getRewardHandler(): void {}
}

@AutoBind(ITurnTableUIBus)
export class TurnTableUIBus implements ITurnTableUIBus {
  Process({ itemLayer }: ITurnTableUIView): void {
    const { rewardItemList = [] } = objectMgr.Single(ITurnTableModel);
    for (const [i, sector] of itemLayer.children.entries()) {
      const prize = rewardItemList[i];
      const view = itemOf(sector)?.get(TurnTableItemView);
      if (!prize || !view) continue;
      // What is paid out at once has no picture of its own.
      if (prize.reward_type === RewardType.Extract) prize.reward_type = RewardType.Lngots;
      view.des = prize.desc;
      view.id = prize.id;
      view.type = prize.reward_type - 1;
    }
    itemLayer.closest(TurnTableRotationAni)?.reset();
  }

  onGotReward(): void {}

  updateUIState(): void {}
}

/** Four whole turns, in degrees. */
const TURNS = 4 * 360;

export class TurnTableRotationAni extends Component {
  ground!: SceneNode;
  rewardLayer!: SceneNode;

  reset(): void {
    this.ground.angle = 0;
    this.rewardLayer.angle = 0;
  }

  /** Turns clockwise until the sector that stands at `ration` degrees has come under the pointer. */
  rotation(ration: number, callBack: () => void): void {
    const turn = (node: SceneNode) =>
      animate(node)
        .wait(1)
        .to({ angle: ration - TURNS }, 3.5, 'quartOut');
    turn(this.rewardLayer)
      .call(() => {
        log('缓动结束');
        callBack();
      })
      .start();
    turn(this.ground).start();
  }
}

/** Lights on the rim, and a burst over the prize that was won. */
export class TurnTableResultAni extends Component {
  selectedAni!: ClipPlayer;
  explodeAni!: ClipPlayer;
  pointAni!: ClipPlayer;

  onEnable(): void {
    this.selectedAni.node.active = false;
    this.explodeAni.node.active = false;
    this.playPointAniByName('animation1');
  }

  play(): void {
    for (const player of [this.selectedAni, this.explodeAni]) {
      player.node.active = true;
      player.set('animation', false);
    }
  }

  playPointAniByName(name: string): void {
    this.pointAni.set(name, true);
  }
}

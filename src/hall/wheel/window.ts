import { numberOf, type PlatformNumber, type PlatformText, readReply, ToStr, textOf } from '../../connection';
import { type Color, Component, Drawable, Label, log, type SceneNode } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { PopupCloseBtn, type StateView } from '../../toolkit';
import { RewardType } from '../rewards/interfaces';
import { closeWithoutOffer } from '../rewards/refusals';
import { SECTORS, TurnTableRotationAni } from './animations';
import {
  type ITurnTableItemModel,
  type ITurnTableItemView,
  ITurnTableModel,
  ITurnTableResProto,
  ITurnTableUIBus,
  ITurnTableUIView,
  TurnTablePop,
} from './interfaces';
import { missingRounds } from './roundsToSpin';

const itemOf = (sector: SceneNode) => sector.find('Turn_ItemReward');
const labelOf = (sector: SceneNode) => itemOf(sector)?.find('desTxt')?.get(Label);

/** A sector of the wheel. */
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
  /** Text colour of a sector. */
  plainColor!: Color;
  /** Text colour of the winning sector. */
  wonColor!: Color;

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
    const close = this.node.get(PopupCloseBtn)?.cloneBtn;
    if (!close) return;
    close.enabled = v;
    for (const part of close.node.getAllBelow(Drawable)) part.grey = !v;
  }

  setSelectItemColor(): void {
    const { rewardItemList = [], winId } = objectMgr.Single(ITurnTableModel);
    for (const sector of this.itemLayer.children.slice(0, rewardItemList.length)) {
      const label = labelOf(sector);
      if (label)
        label.color = itemOf(sector)?.get(TurnTableItemView)?.id === winId ? this.wonColor : this.plainColor;
    }
  }

  resetLabelColor(): void {
    for (const sector of this.itemLayer.children) {
      const label = labelOf(sector);
      if (label) label.color = this.plainColor;
    }
  }

  /** Does nothing, because the prize is only claimed after a video. */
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
      // Prizes that are paid out immediately use the image of gold ingots.
      if (prize.reward_type === RewardType.Extract) prize.reward_type = RewardType.Lngots;
      view.des = prize.desc;
      view.id = prize.id;
      view.type = prize.reward_type - 1;
    }
    itemLayer.closest(TurnTableRotationAni)?.reset();
  }

  /** Does nothing, because the next player data contain the new number of spins. */
  onGotReward(): void {}

  /** Does nothing, because `Process` updates the whole window. */
  updateUIState(): void {}
}

interface Wheel {
  ad_type?: PlatformText;
  /** Id of the winning prize. */
  win_id?: PlatformText;
  /** The prizes in the order of the sectors. */
  list?: { reward_type?: PlatformNumber; id?: PlatformText; desc?: PlatformText }[] | null;
}

/** Removes surplus prizes if there are more prizes than sectors, but always keeps the winning prize. */
function fitOnWheel(prizes: ITurnTableItemModel[], winId: string): ITurnTableItemModel[] {
  const fitting = prizes.slice(0, SECTORS);
  const won = prizes.slice(SECTORS).find(({ id }) => id === winId);
  return won ? [...fitting.slice(0, -1), won] : fitting;
}

@autoJoin(ITurnTableResProto)
export class TurnTableProtoDealer implements IProtoDealer<ITurnTableResProto> {
  Deal(_net: INet, { value }: ITurnTableResProto): void {
    log('收到服务转盘数据:', ToStr(value.jsonResp));
    const reply = readReply<Wheel>(value);
    if (!reply) return; // the video button requests the prizes again
    const { ad_type, win_id, list } = reply.data ?? {};
    const model = objectMgr.Single(ITurnTableModel);
    if (!list?.length) {
      if (!model.winId) closeWithoutOffer(TurnTablePop, reply.message);
      return;
    }
    model.ad_type = textOf(ad_type);
    const prizes = list.map(({ reward_type, id, desc }) => ({
      reward_type: numberOf(reward_type),
      id: textOf(id),
      desc: textOf(desc),
    }));
    model.rewardItemList = fitOnWheel(prizes, textOf(win_id));
    // The server chooses the prize before the spin. If the wheel does not contain this prize, it cannot be
    // spun.
    model.winId = model.rewardItemList.find(({ id }) => id === textOf(win_id))?.id;
    const views = objectMgr.GetNewedObjects(ITurnTableUIView);
    log('转盘获取到的窗口数量:', views.length);
    for (const view of views) {
      view.resetLabelColor();
      objectMgr.Single(ITurnTableUIBus).Process(view);
    }
  }
}

// Unused: the window with the rewards for the player's level.

import { type Class, Component, type Label, type SceneNode, type Sprite } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import { ListView, ListViewBus, type StateView } from '../../../toolkit';
import type { ILevelItemModel, ILevelRewardModel } from '../interfaces';
import {
  ILevelRewardBus,
  ILevelRewardItemBus,
  type ILevelRewardItemView,
  ILevelRewardListBus,
  ILevelRewardListView,
  ILevelRewardView,
} from './interfaces';

/**
 * Turns the level model into finished texts and numbers, so that the view only has to assign them.
 * LevelRewardProtoDealer runs it for each registered view after filling the model.
 */
@AutoBind(ILevelRewardBus)
export class LevelRewardBus implements ILevelRewardBus {
  Process(view: ILevelRewardView, model: ILevelRewardModel): void {
    const { currentLevel = 0, need_watch_num = 0, already_watch_num = 0, privilegeItems = [] } = model;
    const isMax = model.isMaxLevel === true;
    // Watching more videos than needed counts as 0 left, not as a negative number.
    const left = Math.max(0, need_watch_num - already_watch_num);
    // The check for 0 left also prevents a division by zero when no videos are needed. With 2 of 5
    // watched the result is 0.4, and it never exceeds 1.
    const progress = isMax || left === 0 ? 1 : already_watch_num / need_watch_num;
    view.currentLevel = `当前${currentLevel}级`;
    view.updLevelState = isMax;
    view.upLevelDes = isMax
      ? '恭喜您的VIP等级已经达到最高级'
      : `再观看视频${left}次可升级到VIP${currentLevel + 1}`;
    view.progress = progress;
    // Cuts instead of rounding, so 2 / 3 shows 66% and an unfinished level is not rounded up to
    // 100%.
    view.progressPercent = `${Math.trunc(progress * 100)}%`;
    view.listData = privilegeItems;
  }
}

export class LevelRewardView extends Component implements ILevelRewardView {
  progressComp!: Sprite;
  pdesTxt!: Label;
  upLevelDesTxt!: Label;
  level_maxIcon!: SceneNode;
  upLevelBtn!: SceneNode;
  currentLevelTxt!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(ILevelRewardView, this);
  }

  set progress(v: number) {
    this.progressComp.filled = v;
  }

  set progressPercent(v: string) {
    this.pdesTxt.text = v;
  }

  set upLevelDes(v: string) {
    this.upLevelDesTxt.text = v;
  }

  set updLevelState(v: boolean) {
    // The video button and the icon for the highest level exclude each other.
    this.upLevelBtn.active = !v;
    this.level_maxIcon.active = v;
  }

  set currentLevel(v: string) {
    this.currentLevelTxt.text = v;
  }

  set listData(array: ILevelItemModel[]) {
    // The rows belong to a separate list view, so the data goes to the list's bus instead of being
    // drawn here.
    objectMgr.Single(ILevelRewardListBus).Process({ array });
  }
}

// privileges

const privileges = ['红包额外收入', '元宝额外收入', '增加道具使用上限', '增加提现次数'];

@AutoBind(ILevelRewardItemBus)
export class LevelRewardItemBus implements ILevelRewardItemBus {
  Process({ type, value }: ILevelItemModel, row: ILevelRewardItemView): void {
    row.type = type;
    // Only null and undefined leave the text empty, while a value of 0 still shows +0. A value of
    // '5%' becomes '+5%'.
    row.additionDes = value == null ? '' : `+${value}`;
    // The type is an index into privileges, so the order of that array must match the types set by
    // LevelRewardProtoDealer. An unknown type gets an empty title.
    row.rewardDes = privileges[type] ?? '';
  }
}

/**
 * Supplies the two classes that tie the generic list to this window: the bus that fills a row and
 * the view that holds the rows.
 */
@AutoBind(ILevelRewardListBus)
export class LevelRewardListBus
  extends ListViewBus<ILevelItemModel, ILevelRewardItemView>
  implements ILevelRewardListBus
{
  protected getItemViewBusType(): Class<ILevelRewardItemBus> {
    return ILevelRewardItemBus;
  }

  protected getListViewInterfaceType(): Class<ILevelRewardListView> {
    return ILevelRewardListView;
  }
}

export class LevelRewardListView extends ListView<ILevelRewardItemView> implements ILevelRewardListView {
  onLoad(): void {
    objectMgr.AddToNewed(ILevelRewardListView, this);
  }

  protected getItemViewComponent(node: SceneNode): LevelRewardItemView {
    // The row prefab must carry this component on its root node, since the result is used without
    // a check.
    return node.get(LevelRewardItemView)!;
  }
}

export class LevelRewardItemView extends Component implements ILevelRewardItemView {
  /** Shows a different node for each type of privilege. */
  stateView!: StateView;
  desTxt!: Label;
  additionTxt!: Label;

  set type(v: number) {
    // The number selects the node to show, so the states must be listed in the order of the
    // privilege types.
    this.stateView.state = v;
  }

  set rewardDes(v: string) {
    this.desTxt.text = v;
  }

  set additionDes(v: string) {
    this.additionTxt.text = v;
  }
}

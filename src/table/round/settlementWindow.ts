import { Value } from '../../connection';
import { Component } from '../../engine';
import { AutoBind, IForeacher, objectMgr } from '../../framework';
import { type IGoldView, IGoldViewBus, IPopupCloseBus } from '../../hall/rewards/interfaces';
import { AStateView, type FormatText, IPopUpBus } from '../../toolkit';
import type { IFinishNotify } from '../messages/interfaces';
import { IMoneyFormator, Result } from '../seats/interfaces';
import {
  FinishPopupView,
  type IFinishBus,
  type IFinishModel,
  IFinishView,
  IFinishViewBus,
} from './interfaces';

/** The window is painted at once and opens when its turn has come. */
export class ShowFinishWindow implements IFinishBus {
  Process(model: IFinishModel): void {
    objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, model.isCloseActive);
    objectMgr.Single(IPopUpBus).SetActive(FinishPopupView, true);
    objectMgr.Single(IForeacher).ModelForeachView(IFinishView, IFinishViewBus, model);
  }
}

@AutoBind(IFinishViewBus)
export class FinishViewBus implements IFinishViewBus {
  Process({ money, vedioMoney, gold, win }: IFinishModel, view: IFinishView): void {
    const yuan = objectMgr.Single(IMoneyFormator);
    view.money = yuan.format(money);
    view.videoMoney = yuan.format(vedioMoney);
    objectMgr.Single(IGoldViewBus).Process(gold, view.diamond);
    view.state = win;
  }
}

/** A new player's first round looks won, whatever came of it. */
export function praiseFirstRound({ jsonData = {} }: IFinishNotify): void {
  if (Value(Number, jsonData, 'guide_flag') <= 0) return;
  for (const view of objectMgr.GetNewedObjects(IFinishView)) view.state = Result.Win;
}

export class FinishView extends Component implements IFinishView {
  /** One in each look. */
  videoMoneyTxts: FormatText[] = [];
  diamondView!: IGoldView & Component;

  start(): void {
    objectMgr.AddToNewed(IFinishView, this);
  }

  /** The tips at the seats tell it. */
  set money(_v: string) {}

  set videoMoney(v: string) {
    for (const label of this.videoMoneyTxts) label.setString(0, v);
  }

  get diamond(): IGoldView {
    return this.diamondView;
  }

  set state(v: number) {
    const looks = this.node.get(AStateView);
    if (looks) looks.state = v;
  }
}

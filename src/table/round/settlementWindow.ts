import { Component, type SceneNode } from '../../engine';
import { AutoBind, IForeacher, objectMgr } from '../../framework';
import { type IGoldView, IGoldViewBus, IPopupCloseBus } from '../../hall/rewards/interfaces';
import { AStateView, type FormatText, openOnce } from '../../toolkit';
import { IMoneyFormator } from '../seats/interfaces';
import { FinishPopupView, type IFinishModel, IFinishView, IFinishViewBus } from './interfaces';

/** Fills the settlement window and adds it to the pop-up queue. */
export function ShowFinishWindow(model: IFinishModel): void {
  objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, model.isCloseActive);
  // An earlier result may still be open if the player has used another phone in the meantime.
  openOnce(FinishPopupView);
  objectMgr.Single(IForeacher).ModelForeachView(IFinishView, IFinishViewBus, model);
}

@AutoBind(IFinishViewBus)
export class FinishViewBus implements IFinishViewBus {
  Process({ money, vedioMoney, gold, win }: IFinishModel, view: IFinishView): void {
    const yuan = objectMgr.Single(IMoneyFormator);
    view.money = yuan.format(money);
    view.videoMoney = yuan.format(vedioMoney);
    view.isVideoOffered = vedioMoney > 0;
    objectMgr.Single(IGoldViewBus).Process(gold, view.diamond);
    view.state = win;
  }
}

export class FinishView extends Component implements IFinishView {
  /** The labels with the reward for watching a video: one appears after a win, the other after a loss. */
  videoMoneyTxts: FormatText[] = [];
  diamondView!: IGoldView & Component;
  /** The nodes that offer a video. */
  videoOffers: SceneNode[] = [];

  start(): void {
    objectMgr.AddToNewed(IFinishView, this);
  }

  /** Does nothing, because the seats show all gains and losses. */
  set money(_v: string) {}

  set videoMoney(v: string) {
    for (const label of this.videoMoneyTxts) label.setString(0, v);
  }

  set isVideoOffered(v: boolean) {
    for (const node of this.videoOffers) node.active = v;
  }

  get diamond(): IGoldView {
    return this.diamondView;
  }

  set state(v: number) {
    const view = this.node.get(AStateView);
    if (view) view.state = v;
  }
}

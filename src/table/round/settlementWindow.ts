import { Component, log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { AAdFinish, type IGoldView, IGoldViewBus, IPopupCloseBus } from '../../hall/rewards/interfaces';
import { IAdRewardBus, IAdRewardReq } from '../../hall/settlement/interfaces';
import { AStateView, type FormatText, IPopUpBus } from '../../toolkit';
import { IMoneyFormator } from '../seats/interfaces';
import { FinishPopupView, type IFinishModel, IFinishView, IFinishViewBus } from './interfaces';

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

/** The video was watched: asks for what it brings. Whatever comes of that, the player may leave now. */
export class FinishReward extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    if (!isReward) return;
    log('FinishReward');
    const [{ type }] = objectMgr.GetNewedObjects(IAdRewardBus);
    send(IAdRewardReq, { type });
    objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, false);
  }
}

/** The video was skipped: the player keeps the ordinary result. After a slow one he may be in the next round. */
export class FinishNotReward extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    const popUps = objectMgr.Single(IPopUpBus);
    const isOpen = popUps.GetPopup(FinishPopupView)?.activable?.active;
    if (!isReward && isOpen) popUps.SetActive(FinishPopupView, false);
  }
}

import { IUserInfoProto } from '../../account/interfaces';
import { Component } from '../../engine';
import { AutoBind, IForeacher, objectMgr, send } from '../../framework';
import { type IGoldView, IGoldViewBus, IPopupCloseBus } from '../../hall/rewards/interfaces';
import { AStateView, type FormatText, IPopUpBus } from '../../toolkit';
import { IMoneyFormator, IMoneyTipBus, IMoneyTipsModel, IPlayerBus, IReachTipBus } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import {
  AppUIType,
  FinishPopupView,
  IClearBus,
  type IFinishModel,
  IFinishView,
  IFinishViewBus,
  IHomeBus,
} from './interfaces';
import { laterInRound } from './laterInRound';

/** Fills the settlement window and adds it to the pop-up queue. */
export function ShowFinishWindow(model: IFinishModel): void {
  objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, model.isCloseActive);
  objectMgr.Single(IPopUpBus).SetActive(FinishPopupView, true);
  objectMgr.Single(IForeacher).ModelForeachView(IFinishView, IFinishViewBus, model);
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

export class FinishView extends Component implements IFinishView {
  /** The labels with the reward for watching a video: one appears after a win, the other after a loss. */
  videoMoneyTxts: FormatText[] = [];
  diamondView!: IGoldView & Component;

  start(): void {
    objectMgr.AddToNewed(IFinishView, this);
  }

  /** Does nothing, because the seats show all gains and losses. */
  set money(_v: string) {}

  set videoMoney(v: string) {
    for (const label of this.videoMoneyTxts) label.setString(0, v);
  }

  get diamond(): IGoldView {
    return this.diamondView;
  }

  set state(v: number) {
    const view = this.node.get(AStateView);
    if (view) view.state = v;
  }
}

/** Returns to the home panel when the settlement window has been closed. */
export class FinishShowTip extends Component {
  /** Delay before the home panel appears, in seconds. */
  readTime!: number;

  start(): void {
    objectMgr
      .Single(IPopUpBus)
      .GetPopup(FinishPopupView)
      ?.onClose.Add(() => this.leave());
  }

  private leave(): void {
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    objectMgr.Single(IClearBus).Clear();
    objectMgr.Single(IReachTipBus).Run();
    laterInRound(this.readTime, () => objectMgr.Single(IHomeBus).Show(true));
    send(IUserInfoProto);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
  }
}

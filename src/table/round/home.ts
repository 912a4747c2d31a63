import { IUserInfoProto } from '../../account/interfaces';
import { Component } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { ActivableView, IActivableViewBus, IPopUpBus } from '../../toolkit';
import { IMoneyTipBus, IMoneyTipsModel, IPlayerBus, IReachTipBus } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, FinishPopupView, IClearBus, IHomeBus, IHomeView } from './interfaces';
import { laterInRound } from './laterInRound';

@AutoBind(IHomeBus)
export class HomeBus implements IHomeBus {
  Show(show: boolean): void {
    objectMgr.Single(IActivableViewBus).SetActive(IHomeView, show);
    if (show) objectMgr.Single(IPlayerBus).Clear();
  }
}

/** What the player sees between rounds. */
export class HomeView extends ActivableView implements IHomeView {
  start(): void {
    objectMgr.AddToNewed(IHomeView, this);
  }
}

/** In seconds: the player reads the money tips first. */
const HOME = 1.5;

/** Leads from the closed window back to the home panel. */
export class FinishShowTip extends Component {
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
    laterInRound(HOME, () => objectMgr.Single(IHomeBus).Show(true));
    send(IUserInfoProto);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
  }
}

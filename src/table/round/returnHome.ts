import { IUserInfoProto } from '../../account/interfaces';
import { Component } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import { IMoneyTipBus, IMoneyTipsModel, IPlayerBus, IReachTipBus } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, FinishPopupView, IClearBus, IGameingBus, IHomeBus, ITableInfo } from './interfaces';
import { laterInRound } from './laterInRound';
import { isRejoining } from './tableRequests';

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
    const round = objectMgr.Single(IGameingBus);
    // After a disconnect, the client rejoins the table even if the result has already arrived.
    if (round.isRun() && !isRejoining()) {
      round.Stop();
      objectMgr.Single(ITableInfo).id = '';
    }
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    objectMgr.Single(IClearBus).Clear();
    objectMgr.Single(IReachTipBus).Run();
    laterInRound(this.readTime, () => objectMgr.Single(IHomeBus).Show(true));
    send(IUserInfoProto);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
  }
}

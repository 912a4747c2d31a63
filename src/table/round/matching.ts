import { log } from '../../engine';
import { AutoBind, autoJoin, type IBinder, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { IGameEvent } from '../../hall/reports/interfaces';
import { ITurnTableModel } from '../../hall/wheel/interfaces';
import { IExtractBarrageCtrl } from '../../hall/withdrawal/interfaces';
import { ISdkEvent } from '../../host';
import { ActivableView, IActivableViewBus } from '../../toolkit';
import { IScoreBus } from '../bidding/interfaces';
import { IStartGameNotify } from '../messages/deal';
import { IOutCardCountBus } from '../plays/interfaces';
import { ICardCountBus, IPlayerBus } from '../seats/interfaces';
import { IMatchBus, IMatchView } from './interfaces';
import { whereabouts } from './whereabouts';

/** Tells the player that the game is looking for other players. */
export class MatchView extends ActivableView implements IMatchView {
  start(): void {
    objectMgr.AddToNewed(IMatchView, this);
  }
}

@AutoBind(IMatchBus)
export class MatchBus implements IMatchBus {
  Do(): void {
    for (const observer of objectMgr.GetNewedObjects(IMatchBus)) observer.Do();
  }
}

/** The steps that begin a round when all seats are taken, in order of execution. */
const matchObservers = {
  CloseMatchUI() {
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
  },
  ShowCardCount() {
    objectMgr.Single(ICardCountBus).Show(true);
  },
  ShowPlayerUI() {
    objectMgr.Single(IPlayerBus).Show();
  },
  EnterGameEvent() {
    objectMgr.Single(IGameEvent).Start();
  },
  EnterGameSdkEvent() {
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'enter_game' });
  },
  TurntableReset() {
    objectMgr.Single(ITurnTableModel).onGameStart();
  },
};

export class MatchBusBinder implements IBinder {
  Bind(): void {
    for (const Do of Object.values(matchObservers)) objectMgr.AddToNewed(IMatchBus, { Do });
  }
}

@autoJoin(IStartGameNotify)
export class StartGameDealer implements IProtoDealer<IStartGameNotify> {
  Deal(_net: INet, notice: IStartGameNotify): void {
    log('StartGameDealer');
    objectMgr.Single(IExtractBarrageCtrl).onGameStart();
    if (!whereabouts.begin(notice)) return;
    objectMgr.Single(IMatchBus).Do();
    objectMgr.Single(IScoreBus).Process(notice.score);
    objectMgr.Single(IOutCardCountBus).Clear();
  }
}

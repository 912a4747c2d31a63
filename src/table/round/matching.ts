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

/** Tells the player that others are being looked for. */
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

export class MatchBusBinder implements IBinder {
  Bind(): void {
    for (const observer of [
      CloseMatchUI,
      ShowCardCount,
      ShowPlayerUI,
      EnterGameEvent,
      EnterGameSdkEvent,
      TurntableReset,
    ]) {
      objectMgr.AddToNewed(IMatchBus, new observer());
    }
  }
}

class CloseMatchUI implements IMatchBus {
  Do(): void {
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
  }
}

class ShowCardCount implements IMatchBus {
  Do(): void {
    objectMgr.Single(ICardCountBus).Show(true);
  }
}

class ShowPlayerUI implements IMatchBus {
  Do(): void {
    objectMgr.Single(IPlayerBus).Show();
  }
}

class EnterGameEvent implements IMatchBus {
  Do(): void {
    objectMgr.Single(IGameEvent).Start();
  }
}

class EnterGameSdkEvent implements IMatchBus {
  Do(): void {
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'enter_game' });
  }
}

class TurntableReset implements IMatchBus {
  Do(): void {
    objectMgr.Single(ITurnTableModel).onGameStart();
  }
}

@autoJoin(IStartGameNotify)
export class StartGameDealer implements IProtoDealer<IStartGameNotify> {
  Deal(_net: INet, notice: IStartGameNotify): void {
    log('StartGameDealer');
    objectMgr.Single(IMatchBus).Do();
    objectMgr.Single(IScoreBus).Process(notice.score);
    objectMgr.Single(IOutCardCountBus).Clear();
    objectMgr.Single(IExtractBarrageCtrl).onGameStart();
  }
}

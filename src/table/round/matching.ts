import { AutoBind, type IBinder, objectMgr } from '../../framework';
import { IGameEvent } from '../../hall/reports/interfaces';
import { ITurnTableModel } from '../../hall/wheel/interfaces';
import { ISdkEvent } from '../../host';
import { ActivableView, IActivableViewBus } from '../../toolkit';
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

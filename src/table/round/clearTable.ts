import { AutoBind, IForeacher, objectMgr } from '../../framework';
import { IActivableViewBus } from '../../toolkit';
import { IMasterView, IMasterViewBus } from '../bidding/interfaces';
import { ICardSelectBus, ICardsBus, IRecorderBus, IShowCardsView } from '../cards/interfaces';
import { ISimpleAIChatBus } from '../chat/interfaces';
import { IOutCardBus } from '../plays/interfaces';
import { ICardCountBus, Place } from '../seats/interfaces';
import { ICountDownBus, ISystemOpBus, IUserOperationTipBus } from '../turns/interfaces';
import { IClearBus, IGameingBus, IHomeBus, IMatchView, ITableBus, ITableInfoBus } from './interfaces';
import { cancelPending } from './laterInRound';
import { resetRoundState } from './roundState';

const nobody = { id: Place.Nobody };

@AutoBind(IClearBus)
export class ClearBus implements IClearBus {
  Clear(): void {
    cancelPending();
    objectMgr.Single(ICardsBus).Clear();
    objectMgr.Single(ICardSelectBus).ClearView();
    objectMgr.Single(IOutCardBus).Clear();
    objectMgr.Single(IUserOperationTipBus).Clear();
    objectMgr.Single(ISystemOpBus).Clear();
    for (const view of objectMgr.GetNewedObjects(IShowCardsView)) view.Clear();
    objectMgr.Single(IForeacher).ModelForeachView(IMasterView, IMasterViewBus, nobody);
    objectMgr.Single(ISimpleAIChatBus).Clear();
    resetRoundState();
  }
}

@AutoBind(ITableBus)
export class TableBus implements ITableBus {
  Clear(): void {
    objectMgr.Single(IClearBus).Clear();
    objectMgr.Single(IHomeBus).Show(true);
    objectMgr.Single(IGameingBus).Stop();
    objectMgr.Single(ICardCountBus).Show(false);
    objectMgr.Single(ICountDownBus).Clear();
    objectMgr.Single(IRecorderBus).openRecorderView(false);
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
  }

  TryClear(): void {
    if (!objectMgr.Single(ITableInfoBus).isInTable && objectMgr.Single(IGameingBus).isRun()) this.Clear();
  }
}

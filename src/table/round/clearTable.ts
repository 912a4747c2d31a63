import { AutoBind, IForeacher, objectMgr } from '../../framework';
import { IMasterView, IMasterViewBus } from '../bidding/interfaces';
import { ICardSelectBus, ICardsBus, IShowCardsView } from '../cards/interfaces';
import { ISimpleAIChatBus } from '../chat/interfaces';
import { IOutCardBus } from '../plays/interfaces';
import { Place } from '../seats/interfaces';
import { ISystemOpBus, IUserOperationTipBus } from '../turns/interfaces';
import { IClearBus, ITableBus, ITableInfoBus } from './interfaces';
import { cancelPending } from './laterInRound';
import { resetRoundState } from './roundState';
import { whereabouts } from './whereabouts';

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
    whereabouts.goHome();
  }

  TryClear(): void {
    if (!objectMgr.Single(ITableInfoBus).isInTable && whereabouts.isInRound) this.Clear();
  }
}

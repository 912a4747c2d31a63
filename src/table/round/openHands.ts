import { log } from '../../engine';
import { autoJoin, IForeacher, IIdFilter, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { ICardsBus, ICardsViewBus, IOwnCardsViewAnimBus, IShowCardsView } from '../cards/interfaces';
import { IShowCardsNotify } from '../messages/openHands';
import { IOutCardBus } from '../plays/interfaces';
import { ISystemOpBus, IUserOperationTipBus } from '../turns/interfaces';
import { laterInRound } from './laterInRound';

/** Waits until the player has seen the last play, and then reveals the remaining cards of each seat. */
@autoJoin(IShowCardsNotify)
export class ShowCardsDealer implements IProtoDealer<IShowCardsNotify> {
  Deal(_net: INet, notice: IShowCardsNotify): void {
    log('ShowCardsDealer', notice);
    if (!objectMgr.Single(IOwnCardsViewAnimBus).isDealt) return; // the table has already been cleared
    laterInRound(1, () => this.processInternal(notice));
  }

  private processInternal({ cards }: IShowCardsNotify): void {
    objectMgr.Single(IForeacher).ForeachModel(IShowCardsView, IIdFilter, ICardsViewBus, cards);
    objectMgr.Single(ICardsBus).Clear();
    objectMgr.Single(IOutCardBus).Clear();
    objectMgr.Single(ISystemOpBus).Clear();
    objectMgr.Single(IUserOperationTipBus).Clear();
  }
}

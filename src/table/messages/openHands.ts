import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  IForeacher,
  IIdFilter,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import { type ICards, ICardsBus, ICardsViewBus, IShowCardsView } from '../cards/interfaces';
import { IOutCardBus } from '../plays/interfaces';
import { laterInRound } from '../round/laterInRound';
import { ISystemOpBus, IUserOperationTipBus } from '../turns/interfaces';
import { ICardConvert, ITokenConvert } from './interfaces';

/** What everybody still held. */
@protoType(proto.NotShowCards.code)
export class IShowCardsNotify extends IProto {
  cards!: ICards[];
}

@bindProto(IShowCardsNotify)
export class ShowCardsDeserializabler implements IDeserializable<IShowCardsNotify> {
  Deserialize(body: Uint8Array): IShowCardsNotify {
    return { cards: proto.NotShowCards.decode(body).cards.map(seat => this.toModel(seat)) };
  }

  private toModel({ seatNo, handCards }: proto.SeatCard): ICards {
    return {
      id: objectMgr.Single(ITokenConvert).toLocal(seatNo),
      cards: objectMgr.Single(ICardConvert).ToLocals(handCards),
    };
  }
}

/** The last play can be seen for a moment before the hands take its place. */
@autoJoin(IShowCardsNotify)
export class ShowCardsDealer implements IProtoDealer<IShowCardsNotify> {
  Deal(_net: INet, notice: IShowCardsNotify): void {
    log('ShowCardsDealer', notice);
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

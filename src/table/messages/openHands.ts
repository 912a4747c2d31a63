import { bindProto, type IDeserializable, IProto, objectMgr, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { ICards } from '../cards/interfaces';
import { ICardConvert, ITokenConvert } from './interfaces';

/** The cards that each seat still holds at the end of a round. */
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

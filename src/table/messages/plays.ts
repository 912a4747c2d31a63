import { log } from '../../engine';
import {
  bindProto,
  decodes,
  encodes,
  type IDeserializable,
  IProto,
  objectMgr,
  protoRef,
} from '../../framework';
import { proto } from '../../protocol';
import { type ICardModel, IRecorderConvert } from '../cards/interfaces';
import { ICardTypeConvert } from '../plays/interfaces';
import { IInfoBus } from '../round/interfaces';
import { ITokenTaker } from '../seats/interfaces';
import {
  ICardConvert,
  ICardCountConvert,
  ICountDownConvert,
  IDiscardNotify,
  IDiscardReq,
  IReqFirstDisCardTip,
  ITokenConvert,
} from './interfaces';

export const DiscardSerializabler = encodes(IDiscardReq, proto.ReqDiscard, (request, { cardType, cards }) => {
  objectMgr.Single(IInfoBus).Process(request);
  request.cardType = objectMgr.Single(ICardTypeConvert).toRemote(cardType);
  request.discards = objectMgr.Single(ICardConvert).ToRemotes(cards);
});

@protoRef(IDiscardReq)
export class IDiscardRes extends IProto {
  errorCode!: number;
}

export const DiscardErrorDeserializabler = decodes(IDiscardRes, proto.AckDiscard, ({ result }) => ({
  errorCode: result,
}));

@bindProto(IDiscardNotify)
export class DiscardDeserializabler implements IDeserializable<IDiscardNotify> {
  Deserialize(body: Uint8Array): IDiscardNotify {
    const notice = proto.NotDiscard.decode(body);
    const id = objectMgr.Single(ITokenConvert).toLocal(this.getVailedSeat(notice));
    return {
      countdown: objectMgr.Single(ICountDownConvert).toModel(notice),
      outcard: { id, cards: objectMgr.Single(ICardConvert).ToLocals(notice.discards) },
      cardsType: { id, state: objectMgr.Single(ICardTypeConvert).toLocal(notice.cardType) },
      cardCounts: objectMgr.Single(ICardCountConvert).toModel(notice.cardCount),
      previousToken: this.getPreviousToken(notice),
      recorder: objectMgr.Single(IRecorderConvert).toModel(notice.leftCard),
    };
  }

  /** The seat that has acted. After a pass, `lastActionSeat` is still the seat of the latest play. */
  private getVailedSeat({ cardType, nextSeat, lastActionSeat }: proto.NotDiscard): number {
    return cardType === 0 ? objectMgr.Single(ITokenTaker).Previous(nextSeat) : lastActionSeat;
  }

  private getPreviousToken({ nextSeat, lastActionSeat }: proto.NotDiscard): number {
    const seat = nextSeat < 0 ? lastActionSeat : objectMgr.Single(ITokenTaker).Previous(nextSeat);
    return objectMgr.Single(ITokenConvert).toLocal(seat);
  }
}

// hint for a lead

export const FirstDisCardTipSerializabler = encodes(IReqFirstDisCardTip, proto.ReqRecommendDiscard, request =>
  objectMgr.Single(IInfoBus).Process(request),
);

@protoRef(IReqFirstDisCardTip)
export class IResFirstDisCardTip extends IProto {
  cards!: ICardModel[];
}

export const ResFirstDisCardTipDeserializabler = decodes(
  IResFirstDisCardTip,
  proto.AckRecommendDiscard,
  answer => {
    log('ResFirstDisCardTipDeserializabler', answer);
    return { cards: answer.result === 0 ? objectMgr.Single(ICardConvert).ToLocals(answer.discards) : [] };
  },
);

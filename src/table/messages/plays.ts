import { log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  bindProto,
  decodes,
  encodes,
  type IDeserializable,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoRef,
} from '../../framework';
import { proto } from '../../protocol';
import { IStateModel } from '../../toolkit';
import {
  type ICardModel,
  ICardSelectBus,
  ICardSelectTri,
  IRecorderBus,
  IRecorderConvert,
} from '../cards/interfaces';
import { ISimpleAIChatBus } from '../chat/interfaces';
import {
  IAutoOutCard,
  ICardsTypeBus,
  ICardTypeConvert,
  IOutCardBus,
  IOutCardCountBus,
  RuleType,
} from '../plays/interfaces';
import { ICardCountBus, ITokenTaker } from '../seats/interfaces';
import { IGameSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  IUserOperationBus,
  IUserOperationTipBus,
  type IUserOpTipModel,
  UserOperationType,
} from '../turns/interfaces';
import {
  ICardConvert,
  ICardCountConvert,
  ICountDownConvert,
  IDiscardNotify,
  IDiscardReq,
  IInfoBus,
  IOutCardTipTaker,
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

/** What was played comes with a notice; after a refusal the player may choose again. */
@autoJoin(IDiscardRes)
export class DiscardErrorDealer implements IProtoDealer<IDiscardRes> {
  Deal(_net: INet, { errorCode }: IDiscardRes): void {
    log('DiscardErrorDealer', errorCode);
  }
}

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

  /** Who has acted. A pass names the seat of the last play instead. */
  private getVailedSeat({ cardType, nextSeat, lastActionSeat }: proto.NotDiscard): number {
    return cardType === 0 ? objectMgr.Single(ITokenTaker).Previous(nextSeat) : lastActionSeat;
  }

  private getPreviousToken({ nextSeat, lastActionSeat }: proto.NotDiscard): number {
    const seat = nextSeat < 0 ? lastActionSeat : objectMgr.Single(ITokenTaker).Previous(nextSeat);
    return objectMgr.Single(ITokenConvert).toLocal(seat);
  }
}

/** Every turn to play begins here. The order counts: the hand and the target change before anyone asks for hints. */
@autoJoin(IDiscardNotify)
export class DiscardProtoDealer implements IProtoDealer<IDiscardNotify> {
  Deal(_net: INet, notice: IDiscardNotify): void {
    log('DiscardProtoDealer');
    const { outcard, countdown } = notice;
    objectMgr.Single(ICardCountBus).Process(notice.cardCounts);
    objectMgr.Single(IOutCardBus).Process(outcard);
    objectMgr.Single(ICardsTypeBus).Process(notice.cardsType);
    objectMgr.Single(IUserOperationTipBus).Process(objectMgr.Single(IOutCardTipTaker).getOutCardTip(notice));
    objectMgr.Single(IAutoOutCard).TryRun(outcard);
    objectMgr.Single(IUserOperationBus).OutCardState(countdown.id);
    objectMgr.Single(ICountDownBus).Process(countdown);
    objectMgr.Single(ICardSelectTri).Apply();
    objectMgr.Single(IRecorderBus).Process(notice.recorder);
    objectMgr.Single(IGameSound).Play('discard');
    objectMgr.Single(ISimpleAIChatBus).Chat(countdown);
  }
}

@AutoBind(IOutCardTipTaker)
export class OutCardTipTaker implements IOutCardTipTaker {
  getOutCardTip({ previousToken: id, cardCounts, cardsType }: IDiscardNotify): IUserOpTipModel {
    if (objectMgr.Single(IOutCardCountBus).isRunFirst()) return { ...IStateModel.Invailid, id };
    if (cardCounts.find(seat => seat.id === id)?.count === 0)
      return { id, state: UserOperationType.EmptyCard };
    return cardsType.state === RuleType.None
      ? { id, state: UserOperationType.NotOutCard }
      : { ...IStateModel.Invailid, id };
  }
}

// what to lead with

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

@autoJoin(IResFirstDisCardTip)
export class FirstDisCardTipDealer implements IProtoDealer<IResFirstDisCardTip> {
  Deal(_net: INet, { cards }: IResFirstDisCardTip): void {
    log('FirstDisCardTipDealer');
    objectMgr.Single(ICardSelectBus).LoadSelectIndex(cards);
    objectMgr.Single(ICardSelectTri).Apply();
  }
}

import { decodes, IProto, objectMgr, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { IScore } from '../bidding/interfaces';
import { type ICards, type IRecorder, IRecorderConvert } from '../cards/interfaces';
import { type ICardCountModel, IConfig, type IToken } from '../seats/interfaces';
import { ICardConvert, ICardCountConvert, type ICardCountRes, ITokenConvert } from './interfaces';

/** The bidding is over, and the landlord is known. */
@protoType(proto.NotConfirmKing.code)
export class IConfirmKingProto extends IProto implements ICardCountRes {
  cardCounts!: ICardCountModel[];
  masterToken!: IToken;
  lastCards!: ICards;
  score!: IScore;
  recorder?: IRecorder;
}

export const ConfirmKingDeserializabler = decodes(IConfirmKingProto, proto.NotConfirmKing, notice => ({
  masterToken: { id: objectMgr.Single(ITokenConvert).toLocal(notice.dealseat) },
  lastCards: {
    id: objectMgr.Single(IConfig).lastCardId,
    cards: objectMgr.Single(ICardConvert).ToLocals(notice.bottomCard),
  },
  score: { value: notice.baseScore },
  cardCounts: objectMgr.Single(ICardCountConvert).toModel(notice.cardCount),
  recorder: objectMgr.Single(IRecorderConvert).toModel(notice.leftCard),
}));

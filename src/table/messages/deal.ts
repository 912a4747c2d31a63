import { ToStr } from '../../connection';
import { log } from '../../engine';
import { decodes, IProto, objectMgr, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { IScore } from '../bidding/interfaces';
import { type ICards, type IRecorder, IRecorderConvert, type MaybeCards } from '../cards/interfaces';
import { type ICardCountModel, IToken } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';
import {
  ICardConvert,
  ICardCountConvert,
  type ICardCountRes,
  ICountDownConvert,
  ILastCardConvert,
} from './interfaces';

/** All seats are taken, and the round begins. */
@protoType(proto.NotStartGame.code)
export class IStartGameNotify extends IProto {
  tableId!: string;
  roundId!: string;
  score!: IScore;
}

export const StartGameDeserializabler = decodes(IStartGameNotify, proto.NotStartGame, notice => ({
  tableId: ToStr(notice.tableId),
  roundId: ToStr(notice.roundId),
  score: { value: notice.baseScore },
}));

@protoType(proto.NotDealCard.code)
export class IDealCardNotify extends IProto implements ICardCountRes {
  tableId!: string;
  roundId!: string;
  cards!: ICards;
  lastCards!: MaybeCards;
  /** Countdown of the first bidder. */
  countdown!: ICountDownModel;
  cardCounts!: ICardCountModel[];
  recorder?: IRecorder;
  cardLookerCount?: number;
}

export const DealCardDeserializabler = decodes(IDealCardNotify, proto.NotDealCard, notice => {
  log('DealCardDeserializabler', notice);
  return {
    tableId: ToStr(notice.tableId),
    roundId: ToStr(notice.roundId),
    cards: {
      id: objectMgr.Single(IToken).id,
      cards: objectMgr.Single(ICardConvert).ToLocals(notice.cards),
    },
    lastCards: objectMgr.Single(ILastCardConvert).getLastCard(notice.finalCards),
    countdown: objectMgr.Single(ICountDownConvert).toModel(notice),
    cardCounts: objectMgr.Single(ICardCountConvert).toModel(notice.cardCount),
    recorder: objectMgr.Single(IRecorderConvert).toModel(notice.leftCard),
    cardLookerCount: notice.norvikStartGameData?.watch_hand_num,
  };
});

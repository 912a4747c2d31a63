import { log } from '../../engine';
import {
  autoJoin,
  decodes,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoType,
} from '../../framework';
import { IExtractBarrageCtrl } from '../../hall/withdrawal/interfaces';
import { proto } from '../../protocol';
import { type IScore, IScoreBus } from '../bidding/interfaces';
import {
  ICardLookerBus,
  type ICards,
  ICardsBus,
  ILastCardAnimBus,
  ILastCardBus,
  IOwnCardsViewAnimBus,
  type IRecorder,
  IRecorderBus,
  IRecorderConvert,
  type MaybeCards,
} from '../cards/interfaces';
import { IOutCardCountBus } from '../plays/interfaces';
import { GameState, IMatchBus } from '../round/interfaces';
import { ICardCountBus, type ICardCountModel, IToken } from '../seats/interfaces';
import {
  ICountDownBus,
  type ICountDownModel,
  ISystemOpBus,
  IUserOperationBus,
  IUserOperationTipBus,
} from '../turns/interfaces';
import {
  ICardConvert,
  ICardCountConvert,
  type ICardCountRes,
  ICountDownConvert,
  ILastCardConvert,
} from './interfaces';

/** All seats are taken. */
@protoType(proto.NotStartGame.code)
export class IStartGameNotify extends IProto {
  score!: IScore;
}

export const StartGameDeserializabler = decodes(IStartGameNotify, proto.NotStartGame, ({ baseScore }) => ({
  score: { value: baseScore },
}));

@autoJoin(IStartGameNotify)
export class StartGameDealer implements IProtoDealer<IStartGameNotify> {
  Deal(_net: INet, notice: IStartGameNotify): void {
    log('StartGameDealer');
    objectMgr.Single(IMatchBus).Do();
    objectMgr.Single(IScoreBus).Process(notice.score);
    objectMgr.Single(IOutCardCountBus).Clear();
    objectMgr.Single(IExtractBarrageCtrl).onGameStart();
  }
}

@protoType(proto.NotDealCard.code)
export class IDealCardNotify extends IProto implements ICardCountRes {
  cards!: ICards;
  lastCards!: MaybeCards;
  /** Of the first to bid. */
  countdown!: ICountDownModel;
  cardCounts!: ICardCountModel[];
  recorder?: IRecorder;
  cardLookerCount?: number;
}

export const DealCardDeserializabler = decodes(IDealCardNotify, proto.NotDealCard, notice => {
  log('DealCardDeserializabler', notice);
  return {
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

@autoJoin(IDealCardNotify)
export class DealCardDealer implements IProtoDealer<IDealCardNotify> {
  Deal(_net: INet, notice: IDealCardNotify): void {
    log('DealCardDealer', notice);
    objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Bidding);
    objectMgr.Single(ILastCardAnimBus).Clear();
    objectMgr.Single(ISystemOpBus).UserOp();
    objectMgr.Single(ICountDownBus).Process(notice.countdown);
    objectMgr.Single(IUserOperationBus).MasterState(notice.countdown.id);
    objectMgr.Single(ICardCountBus).Process(notice.cardCounts);
    objectMgr.Single(ICardsBus).Process(notice.cards);
    objectMgr.Single(ILastCardBus).Process(notice.lastCards);
    objectMgr.Single(IUserOperationTipBus).Clear();
    objectMgr.Single(IRecorderBus).Process(notice.recorder);
    if (notice.cardLookerCount !== undefined)
      objectMgr.Single(ICardLookerBus).Process(notice.cardLookerCount);
  }
}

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
import { proto } from '../../protocol';
import { IMasterBus, type IScore, IScoreBus } from '../bidding/interfaces';
import {
  ICardBus,
  type ICards,
  ILastCardAnimBus,
  ILastCardBus,
  ILastCardsModel,
  IMasterCardsBus,
  IOwnCardsViewAnimBus,
  type IRecorder,
  IRecorderBus,
  IRecorderConvert,
} from '../cards/interfaces';
import { GameState } from '../round/interfaces';
import { ICardCountBus, type ICardCountModel, IConfig, type IToken, Place } from '../seats/interfaces';
import { ICallScoreSound } from '../sounds/interfaces';
import { ICountDownBus, IUserOperationBus, IUserOperationTipBus, TurnButtons } from '../turns/interfaces';
import { ICardConvert, ICardCountConvert, type ICardCountRes, ITokenConvert } from './interfaces';

/** The bidding is over. */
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

/** Opens no turn: that of the landlord comes with a notice of its own. */
@autoJoin(IConfirmKingProto)
export class ConfirmKingProtoDealer implements IProtoDealer<IConfirmKingProto> {
  Deal(_net: INet, notice: IConfirmKingProto): void {
    log('ConfirmKingProtoDealer');
    const { masterToken: token } = notice;
    const recorder = objectMgr.Single(IRecorderBus);
    objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Playing);
    this.processLastCard(notice);
    objectMgr.Single(ICountDownBus).Process({ id: Place.Nobody, lastTime: 0 });
    objectMgr.Single(IUserOperationBus).Process({ id: Place.Nobody, state: TurnButtons.None });
    objectMgr.Single(IMasterBus).Process({ token });
    objectMgr.Single(IScoreBus).Process(notice.score);
    objectMgr.Single(ICardCountBus).Process(notice.cardCounts);
    objectMgr.Single(IMasterCardsBus).Process(token);
    objectMgr.Single(IUserOperationTipBus).Clear();
    recorder.Process(notice.recorder);
    recorder.open();
    recorder.openRecorderView(true);
    objectMgr.Single(ICallScoreSound).Play(2);
  }

  /** The player may know the cards already; those of a round whose deal he missed are not these. */
  private processLastCard({ lastCards }: IConfirmKingProto): void {
    const views = objectMgr.Single(ILastCardAnimBus);
    if (views.isShowed()) {
      const bus = objectMgr.Single(ICardBus);
      const { models } = objectMgr.Single(ILastCardsModel);
      const known = lastCards.cards.every(card => models.some(model => bus.Equal(model, card)));
      if (known && models.length === lastCards.cards.length) return;
      views.Clear();
    }
    objectMgr.Single(ILastCardBus).UpdateLastCard(lastCards);
  }
}

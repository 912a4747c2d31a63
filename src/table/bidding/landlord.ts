/*
 * Ends the bidding once the server names the landlord. The dealer hands the bottom cards over,
 * takes the turn away from everybody and passes the landlord to `MasterBus`, which runs the
 * observers that `MasterBunder` has registered. After that it updates the score, the card counts,
 * the landlord's cards and the recorder. The shared `IMasterModel` remembers the landlord, and the
 * dealer reads it to recognise a notice that the table already shows.
 */
import { log } from '../../engine';
import { AutoBind, autoJoin, type IBinder, type INet, type IProtoDealer, objectMgr } from '../../framework';
import {
  ICardBus,
  ILastCardAnimBus,
  ILastCardBus,
  ILastCardsModel,
  IMasterCardsBus,
  IOwnCardsViewAnimBus,
  IRecorderBus,
} from '../cards/interfaces';
import { IConfirmKingProto } from '../messages/landlord';
import { GameState } from '../round/interfaces';
import { RoundState } from '../round/roundState';
import { ICardCountBus, Place } from '../seats/interfaces';
import { ICallScoreSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  IUserOperationBus,
  IUserOperationTipBus,
  TurnButtons,
  UserOperationType,
} from '../turns/interfaces';
import { IMasterBus, type IMasterBusModel, IMasterModel, IScoreBus } from './interfaces';
import { ShowMark, ShowMasterAnim } from './landlordMarks';

@RoundState(IMasterModel)
export class MasterModel implements IMasterModel {
  id = Place.Nobody;
}

/** Ends the bidding and shows who the landlord is. */
@autoJoin(IConfirmKingProto)
export class ConfirmKingProtoDealer implements IProtoDealer<IConfirmKingProto> {
  Deal(_net: INet, notice: IConfirmKingProto): void {
    log('ConfirmKingProtoDealer');
    const { masterToken: token } = notice;
    const recorder = objectMgr.Single(IRecorderBus);
    const hand = objectMgr.Single(IOwnCardsViewAnimBus);
    // After the bidding, when `isPlayAnim` is false, the table may already show this landlord.
    if (!hand.isPlayAnim && objectMgr.Single(IMasterModel).id === token.id) {
      // A snapshot does not always contain the bottom cards.
      if (!objectMgr.Single(ILastCardsModel).models.length) {
        this.processLastCard(notice);
        objectMgr.Single(ILastCardAnimBus).PlayEnd();
      }
      // Everything below is skipped, so a repeated notice does not announce the landlord or play
      // the sound again.
      return;
    }
    hand.setGameState(GameState.Playing);
    // Must come before `IMasterBus`, whose first step animates the bottom cards.
    this.processLastCard(notice);
    // From here on nobody has the turn: the countdown and the buttons of the bidding go away
    // together.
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

  private processLastCard({ lastCards }: IConfirmKingProto): void {
    // A notice without bottom cards leaves those on the table as they are.
    if (!lastCards.cards.length) return;
    const views = objectMgr.Single(ILastCardAnimBus);
    if (views.isShowed()) {
      const bus = objectMgr.Single(ICardBus);
      const { models } = objectMgr.Single(ILastCardsModel);
      // Both conditions are needed. If the table has three cards and the notice contains two of
      // them, each card is known, but the lengths 3 and 2 differ and the cards are replaced.
      const known = lastCards.cards.every(card => bus.Includes(models, card));
      // Cards that the player has already seen do not turn over again.
      if (known && models.length === lastCards.cards.length) return;
      views.Clear();
    }
    objectMgr.Single(ILastCardBus).UpdateLastCard(lastCards);
  }
}

@AutoBind(IMasterBus)
export class MasterBus implements IMasterBus {
  Process(modle: IMasterBusModel): void {
    for (const observer of objectMgr.GetNewedObjects(IMasterBus)) observer.Process(modle);
  }
}

/** The steps that reveal who the landlord is, in order of execution. */
const landlordObservers = {
  // A player who rejoins gets the final state of the bottom cards, without the animation.
  AnimLastCard({ isReInGame }: IMasterBusModel) {
    const cards = objectMgr.Single(ILastCardAnimBus);
    if (isReInGame) cards.PlayEnd();
    else cards.Play();
  },
  SetMasterToken({ token }: IMasterBusModel) {
    objectMgr.Single(IMasterModel).id = token.id;
  },
  ShowTip({ token }: IMasterBusModel) {
    objectMgr.Single(IUserOperationTipBus).Process({ id: token.id, state: UserOperationType.Master });
  },
  ShowMasterAnim,
  ShowMark,
};

export class MasterBunder implements IBinder {
  Bind(): void {
    // `Object.values` returns the functions in the order in which they are written above, so
    // moving an entry changes the order of registration. The loop variable has to be called
    // `Process`, because the shorthand turns it into the method that `MasterBus` calls. Binding
    // twice would add every step a second time.
    for (const Process of Object.values(landlordObservers)) objectMgr.AddToNewed(IMasterBus, { Process });
  }
}

import { clock, display, log, type Timer } from '../../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { AnimView, type AnimViewGroup } from '../../toolkit';
import { IDealCardNotify } from '../messages/deal';
import { GameState, IMatchBus } from '../round/interfaces';
import { RoundState } from '../round/roundState';
import { whereabouts } from '../round/whereabouts';
import { ICardCountBus } from '../seats/interfaces';
import { ICountDownBus, ISystemOpBus, IUserOperationBus, IUserOperationTipBus } from '../turns/interfaces';
import { isKnownDeal } from './bottomCards';
import { LastCardShowAnim } from './bottomCardsTurn';
import type { CardView } from './cardFace';
import { CardsView } from './cardLists';
import { Glide } from './glide';
import {
  ICardLookerBus,
  ICardsBus,
  ICardsSelectModel,
  ILastCardAnimBus,
  ILastCardBus,
  ILastCardsModel,
  IOwnCardsViewAnimBus,
  IRecorderBus,
} from './interfaces';

@RoundState(IOwnCardsViewAnimBus)
export class OwnCardsViewAnimBus implements IOwnCardsViewAnimBus {
  private state?: number = undefined;

  get isPlayAnim(): boolean {
    return this.state === GameState.Bidding;
  }

  get isDealt(): boolean {
    return this.state !== undefined && this.state >= GameState.Bidding;
  }

  setGameState(state: number): void {
    this.state = state;
  }
}

/** The player's hand. During a deal, the cards appear one by one. */
export class AnimedCardsView extends CardsView {
  /** Animation that starts when the last card has been dealt. */
  animGroup!: AnimViewGroup;
  /** Delay between two cards of a deal, in seconds. */
  dealInterval!: number;
  private dealTimers: Timer[] = [];
  private previousPoses: Glide['last'][] = [];

  override Add(item: CardView): void {
    const [glide] = item.node.getAllBelow(Glide);
    if (objectMgr.Single(IOwnCardsViewAnimBus).isPlayAnim) {
      const join = () => {
        const { ownCardsIds } = objectMgr.Single(ICardsSelectModel);
        // The card may have been played while the deal animation was still running.
        if (!ownCardsIds.includes(item.id)) return;
        const { width, height } = display.visible;
        if (glide) glide.last = { x: width / 2, y: height / 2, angle: 0 };
        this.addInternal(item);
        if (item.id === ownCardsIds.length - 1) this.animGroup.Play();
      };
      this.dealTimers.push(clock.after(item.id * this.dealInterval, join));
      return;
    }
    this.addInternal(item);
    if (objectMgr.Single(ILastCardsModel).modelIds.includes(item.id)) this.showNewCard(item);
    else if (glide) glide.last = this.previousPoses.shift();
  }

  override Clear(): void {
    this.stopDeal();
    this.previousPoses = this.items.map(item => item.node.getAllBelow(Glide)[0]?.last);
    if (objectMgr.Single(IOwnCardsViewAnimBus).isPlayAnim) this.animGroup.Clear();
    super.Clear();
  }

  onDestroy(): void {
    this.stopDeal();
  }

  protected addInternal(item: CardView): void {
    super.Add(item);
  }

  /**
   * Highlights a bottom card that has joined the hand. Turns the card over if the player has not seen it yet.
   */
  private showNewCard({ node }: CardView): void {
    node.get(AnimView)?.Play();
    if (!objectMgr.Single(ILastCardAnimBus).wereSecret()) return;
    const turn = node.get(LastCardShowAnim);
    turn?.Clear();
    turn?.Play();
  }

  private stopDeal(): void {
    for (const timer of this.dealTimers) timer.stop();
    this.dealTimers = [];
  }
}

@autoJoin(IDealCardNotify)
export class DealCardDealer implements IProtoDealer<IDealCardNotify> {
  Deal(_net: INet, notice: IDealCardNotify): void {
    log('DealCardDealer', notice);
    // The start notice may have come before the client knew the table, or not at all.
    if (whereabouts.at !== 'playing') {
      if (!whereabouts.begin(notice)) return;
      objectMgr.Single(IMatchBus).Do();
    }
    const hand = objectMgr.Single(IOwnCardsViewAnimBus);
    // If nobody bids, the server may deal the same cards again. Nobody has a turn until then.
    const isOver = hand.isPlayAnim && !objectMgr.Single(ICountDownBus).isRunning;
    const isRepeated = hand.isDealt && !isOver && isKnownDeal(notice.cards.cards);
    if (!isRepeated) this.begin(notice);
    // The table may have learned of this deal from a snapshot, which does not always contain the rest.
    if (hand.isPlayAnim) this.complete(notice);
  }

  /** Shows the new hand, and begins the first turn. */
  private begin({ countdown, cardCounts, cards }: IDealCardNotify): void {
    objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Bidding);
    objectMgr.Single(ILastCardAnimBus).Clear();
    objectMgr.Single(ISystemOpBus).UserOp();
    objectMgr.Single(ICountDownBus).Process(countdown);
    objectMgr.Single(IUserOperationBus).MasterState(countdown.id);
    objectMgr.Single(ICardCountBus).Process(cardCounts);
    objectMgr.Single(ICardsBus).Process(cards);
    objectMgr.Single(IUserOperationTipBus).Clear();
  }

  private complete({ lastCards, recorder, cardLookerCount }: IDealCardNotify): void {
    if (!objectMgr.Single(ILastCardAnimBus).isShowed()) objectMgr.Single(ILastCardBus).Process(lastCards);
    objectMgr.Single(IRecorderBus).Process(recorder);
    if (cardLookerCount !== undefined) objectMgr.Single(ICardLookerBus).Process(cardLookerCount);
  }
}

import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IStateViewBus } from '../../toolkit';
import { ICardSelectBus, type ICards, ICardsSelectModel } from '../cards/interfaces';
import { IOwnTokenBus, ITokenTaker } from '../seats/interfaces';
import { ISystemOperationView, ISystemOpState, WhoPlays } from '../turns/interfaces';
import { IAutoOutCard, ICardTipBus, IOutCardsTri, IRules, RuleType } from './interfaces';

/** Maximum number of cards that are played automatically. */
const MAX_CARDS = 5;

@AutoBind(IAutoOutCard)
export class AutoOutCard implements IAutoOutCard {
  TryRun(cards: ICards): void {
    const hand = objectMgr.Single(ICardSelectBus).takeHandCards();
    if (hand.length > MAX_CARDS) return;
    const state = objectMgr.Single(ISystemOpState);
    const { type } = objectMgr.Single(IRules).getRule(hand);
    // If the server has played for the player, the remaining cards may no longer form a valid play.
    if (state.isAutoOut && hand.length && !this.isOpen(type)) this.setAutoOut(false);
    else if (!state.isTrust && cards.cards.length) this.toggle(cards, type);
    this.autoOut(objectMgr.Single(ITokenTaker).Next(cards.id));
  }

  private toggle(cards: ICards, type: RuleType): void {
    const state = objectMgr.Single(ISystemOpState);
    if (objectMgr.Single(IOwnTokenBus).Test(cards)) {
      if (this.isOpen(type)) this.setAutoOut(true);
      return;
    }
    log('auto out', state.isAutoOut, cards.cards.length, this.canClose(type));
    if (state.isAutoOut && this.canClose(type)) this.setAutoOut(false);
  }

  private setAutoOut(on: boolean): void {
    const state = objectMgr.Single(ISystemOpState);
    state.isAutoOut = on;
    if (state.isTrust) return;
    objectMgr
      .Single(IStateViewBus)
      .SetState(ISystemOperationView, { state: on ? WhoPlays.Client : WhoPlays.Player });
  }

  /** Whether plays of this type are made automatically. */
  private isOpen(type: RuleType): boolean {
    return ![RuleType.None, RuleType.FourTwo, RuleType.Four2One].includes(type);
  }

  private canClose(type: RuleType): boolean {
    return ![RuleType.Bomb, RuleType.One, RuleType.KingBomb].includes(type);
  }

  private autoOut(token: number): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test({ id: token });
    if (!isOwn || !objectMgr.Single(ISystemOpState).isAutoOut) return;
    this.copyHandToSelect();
    const tri = objectMgr.Single(IOutCardsTri);
    if (objectMgr.Single(ICardTipBus).tipable) tri.Do();
    else tri.Pass();
  }

  private copyHandToSelect(): void {
    const model = objectMgr.Single(ICardsSelectModel);
    model.selectedCardIds = [...model.ownCardsIds];
  }
}

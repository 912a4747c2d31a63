/*
 * Decides what the player has to beat and whether the selected cards do so. Each play or pass
 * arrives through `UpdateTarget`, which stores it by seat and counts it if it has cards. `Process`
 * then compares the selection with the stored target and passes the answer to the play button.
 */
import { AutoBind, objectMgr } from '../../framework';
import { cloneArray } from '../../rules';
import { type ICardModel, ICardSelectBus, type ICards } from '../cards/interfaces';
import { RoundState } from '../round/roundState';
import { IConfig, IOwnTokenBus } from '../seats/interfaces';
import { IOutCardOpViewBus } from '../turns/interfaces';
import { ICompareBus, IOutCardCountBus, IRules, ITargetCardsModel } from './interfaces';

@RoundState(ITargetCardsModel)
export class TargetCardsModel implements ITargetCardsModel {
  /** The other seats' latest plays since the player's last turn. A pass is stored as an empty play. */
  private readonly _dic = new Map<number, ICardModel[]>();

  get cards(): ICardModel[] {
    // Starts with the seat that plays right before the player.
    for (let seat = objectMgr.Single(IConfig).maxPlayer - 1; seat > 0; seat--) {
      // With three seats, seat 2 is checked before seat 1. If seat 1 played a 5 and seat 2 passed,
      // the empty play of seat 2 is skipped and the 5 is the target.
      const cards = this._dic.get(seat);
      if (cards?.length) return cards;
    }
    return [];
  }

  setCards(cards: ICards): void {
    // The player's own play or pass makes all earlier plays irrelevant, so the target is empty
    // until another seat plays.
    if (objectMgr.Single(IOwnTokenBus).Test(cards)) this.Clear();
    else this._dic.set(cards.id, cloneArray(cards.cards));
  }

  Clear(): void {
    this._dic.clear();
  }
}

@AutoBind(ICompareBus)
export class CompareBus implements ICompareBus {
  Process(): void {
    const selection = objectMgr.Single(ICardSelectBus).takeSelectCards().cards;
    const target = objectMgr.Single(ITargetCardsModel).cards;
    objectMgr.Single(IOutCardOpViewBus).Process(objectMgr.Single(IRules).isGreat(selection, target));
  }

  UpdateTarget(cards: ICards): void {
    objectMgr.Single(ITargetCardsModel).setCards(cards);
    if (cards.cards.length) objectMgr.Single(IOutCardCountBus).Inc(cards.id);
  }
}

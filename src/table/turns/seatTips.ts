/*
 * Shows beside each seat what it did last. `OutCardTipTaker` derives a tip from a discard notice,
 * and `UserOperationTipBus` shows a tip and clears that of the next seat. The views are found by
 * the id that belongs to their node.
 */
import { Component, type Point } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { IStateModel, IStateViewBus, StateView } from '../../toolkit';
import type { CardsView } from '../cards/cardLists';
import type { IDiscardNotify } from '../messages/interfaces';
import { IOutCardCountBus, RuleType } from '../plays/interfaces';
import { ITokenTaker, ITokenViewBus } from '../seats/interfaces';
import {
  IOutCardTipTaker,
  IUserOperationTipBus,
  IUserOperationTipView,
  type IUserOpTipModel,
  UserOperationType,
} from './interfaces';

/** Shows the latest action of a seat. The order of the states matches `UserOperationType`. */
export class UserOperationTipView extends StateView implements IUserOperationTipView {
  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  start(): void {
    objectMgr.AddToNewed(IUserOperationTipView, this);
  }
}

/** Moves its node aside if the node would cover the cards of a seat. */
export class BesideCards extends Component {
  cards!: CardsView;
  place!: Point;

  onEnable(): void {
    // Decided only when the node is enabled; cards that arrive while the tip is visible don't move
    // it.
    this.node.position = this.cards.items.length > 0 ? this.place : { x: 0, y: 0 };
  }
}

@AutoBind(IUserOperationTipBus)
export class UserOperationTipBus implements IUserOperationTipBus {
  Process(modle: IUserOpTipModel): void {
    this.show(modle);
    const next = objectMgr.Single(ITokenTaker).Next(modle.id);
    // The next seat is about to act, so its old tip goes. The id comes last so that it overrides
    // any id in the spread object.
    this.show({ ...IStateModel.Invailid, id: next });
  }

  Clear(): void {
    objectMgr.Single(IStateViewBus).SetState(IUserOperationTipView, IStateModel.Invailid);
  }

  private show(model: IUserOpTipModel): void {
    objectMgr.Single(IForeacher).Model(IUserOperationTipView, IIdFilter, IStateViewBus, model);
  }
}

@AutoBind(IOutCardTipTaker)
export class OutCardTipTaker implements IOutCardTipTaker {
  getOutCardTip({ previousToken: id, cardCounts, cardsType }: IDiscardNotify): IUserOpTipModel {
    // Comes first because a notice that arrives before any play has no action to show, even if its
    // type is `None`.
    if (objectMgr.Single(IOutCardCountBus).isRunFirst()) return { ...IStateModel.Invailid, id };
    // Comes before the test for a pass, so a seat with no cards left gets `EmptyCard` whatever the
    // type. A seat missing from the list gives undefined, which isn't 0, and the type decides.
    if (cardCounts.find(seat => seat.id === id)?.count === 0)
      return { id, state: UserOperationType.EmptyCard };
    return cardsType.state === RuleType.None
      ? { id, state: UserOperationType.NotOutCard }
      : { ...IStateModel.Invailid, id };
  }
}

import { Component } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { ICardSelectBus, type ICards, ICardsSelectModel } from '../cards/interfaces';
import { OperationView } from '../turns/operationView';
import {
  ICompareBus,
  IOutCardCountBus,
  IOutCardOpView,
  IOutCardOpViewBus,
  IOutCardsTri,
  IRules,
  ITargetCardsModel,
} from './interfaces';

/** Grey until the selection can be played. */
export class OutCardOpView extends OperationView implements IOutCardOpView {
  start(): void {
    this.onClick.Add(() => objectMgr.Single(IOutCardsTri).Do());
    objectMgr.AddToNewed(IOutCardOpView, this);
  }

  /** Hints may have come while it was hidden. */
  onEnable(): void {
    this.clickable = false;
    objectMgr.Single(ICompareBus).Process(objectMgr.Single(ICardsSelectModel));
  }
}

@AutoBind(IOutCardOpViewBus)
export class OutCardOpViewBus implements IOutCardOpViewBus {
  Process(enabled: boolean): void {
    for (const view of objectMgr.GetNewedObjects(IOutCardOpView)) view.clickable = enabled;
  }
}

const pass = () => objectMgr.Single(IOutCardsTri).Pass();

/** Who leads cannot pass. */
export class PassCardBtn extends OperationView {
  private target!: ITargetCardsModel;

  start(): void {
    this.target = objectMgr.Single(ITargetCardsModel);
    this.onClick.Add(pass);
  }

  update(): void {
    this.clickable = this.target.cards.length > 0;
  }
}

/** For when nothing in the hand beats the table. */
export class JustPassCardBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(pass);
  }
}

/** Whether the selection can be played. The server judges it once more. */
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

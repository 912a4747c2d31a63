/*
 * Connects the buttons of a turn to `IOutCardsTri`, which carries out a play or a pass. The play
 * button is enabled from outside through `OutCardOpViewBus`, whereas the pass button watches the
 * cards on the table itself.
 */
import { Component } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IOutCardsTri } from '../cards/interfaces';
import { ITargetCardsModel } from '../plays/interfaces';
import { IOutCardOpView, IOutCardOpViewBus } from './interfaces';
import { OperationView } from './operationView';

/** Grey until the selection can be played. */
export class OutCardOpView extends OperationView implements IOutCardOpView {
  start(): void {
    this.onClick.Add(() => objectMgr.Single(IOutCardsTri).Do());
    objectMgr.AddToNewed(IOutCardOpView, this);
  }

  onEnable(): void {
    // Each time the button appears it starts out grey, so an enabled state from an earlier turn
    // doesn't carry over.
    this.clickable = false;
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
    // Checked on every update, so the button follows the target cards without being notified. No
    // target cards means that the player leads.
    this.clickable = this.target.cards.length > 0;
  }
}

/** For when nothing in the hand beats the table. */
export class JustPassCardBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(pass);
  }
}

/*
 * Carries the player's gold from the model to the labels. Processing a gold model hands it to the
 * view bus for its views, and the view bus turns the number into text, so 100 reaches the label as
 * "100".
 */
import { Component, type Label } from '../../engine';
import { AutoBind, IForeacher, joinIn, objectMgr } from '../../framework';
import { type IGold, IGoldBus, IGoldView, IGoldViewBus } from './interfaces';

@AutoBind(IGoldBus)
export class GoldBus implements IGoldBus {
  Process(model: IGold): void {
    objectMgr.Single(IForeacher).ModelForeachView(IGoldView, IGoldViewBus, model);
  }
}

@AutoBind(IGoldViewBus)
export class GoldViewBus implements IGoldViewBus {
  Process({ gold }: IGold, view: IGoldView): void {
    view.gold = `${gold}`;
  }
}

export class GoldView extends Component implements IGoldView {
  goldTxt!: Label;

  set gold(v: string) {
    this.goldTxt.text = v;
  }
}

/** Updates the node's `GoldView` whenever the player's gold changes. */
export class GoldViewJoinIn extends joinIn(IGoldView, GoldView) {}

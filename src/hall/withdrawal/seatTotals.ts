/*
 * Distributes the withdrawn totals to the labels at the seats. WithDrawTipBus hands the list to
 * the framework's foreacher, which uses the id filter to pair entries with views, and
 * WithDrawTipViewBus then writes the text and decides whether the tip is visible.
 */
import { Component, type Label, type SceneNode } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { ITokenViewBus } from '../../table/seats/interfaces';
import { IWithDrawTipBus, type IWithDrawTipModel, IWithDrawTipView, IWithDrawTipViewBus } from './interfaces';

@AutoBind(IWithDrawTipBus)
export class WithDrawTipBus implements IWithDrawTipBus {
  Process(tips: IWithDrawTipModel[]): void {
    objectMgr.Single(IForeacher).ForeachModel(IWithDrawTipView, IIdFilter, IWithDrawTipViewBus, tips);
  }
}

@AutoBind(IWithDrawTipViewBus)
export class WithDrawTipViewBus implements IWithDrawTipViewBus {
  Process({ money }: IWithDrawTipModel, view: IWithDrawTipView): void {
    view.money = `已提${money}`;
    // A total of 0 hides the tip, so a seat never displays 已提0.
    view.active = money > 0;
  }
}

/** Shows how much the player at this seat has withdrawn so far. */
export class WithDrawTipView extends Component implements IWithDrawTipView {
  moneyTxt!: Label;
  showNode!: SceneNode;

  start(): void {
    objectMgr.AddToNewed(IWithDrawTipView, this);
  }

  /**
   * The id is looked up from the seat's token at each read, not stored in the view.
   */
  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  set money(v: string) {
    this.moneyTxt.text = v;
  }

  get active(): boolean {
    return this.showNode.active;
  }

  set active(v: boolean) {
    this.showNode.active = v;
  }
}

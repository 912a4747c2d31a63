/*
 * Shows for a moment how much a seat has won or lost. `MoneyTipBus` passes a list of tips to the
 * framework, which matches them with views by id, and `MoneyTipViewBus` then fills in the text,
 * starts the animation and sets the win or loss state of the view.
 */
import type { Label } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, joinIn, objectMgr } from '../../framework';
import { AnimView, AStateView } from '../../toolkit';
import { RoundState } from '../round/roundState';
import {
  type IMondyTipModel,
  IMoneyFormator,
  IMoneyTipBus,
  IMoneyTipsModel,
  IMoneyTipView,
  IMoneyTipViewBus,
  Result,
} from './interfaces';
import { TokenableView } from './places';

@RoundState(IMoneyTipsModel)
export class MoneyTipsModel implements IMoneyTipsModel {
  array: IMondyTipModel[] = [];
}

@AutoBind(IMoneyTipBus)
export class MoneyTipBus implements IMoneyTipBus {
  Process(tips: IMondyTipModel[]): void {
    objectMgr.Single(IForeacher).ForeachModel(IMoneyTipView, IIdFilter, IMoneyTipViewBus, tips);
  }
}

@AutoBind(IMoneyTipViewBus)
export class MoneyTipViewBus implements IMoneyTipViewBus {
  Process({ mondy, win }: IMondyTipModel, view: IMoneyTipView): void {
    // The sign comes from `win` alone, so `mondy` is an amount without a sign: 1.5 with
    // `Result.Win` gives +1.50元, and 0 with a loss gives -0.00元.
    view.gold = `${win === Result.Win ? '+' : '-'}${objectMgr.Single(IMoneyFormator).format(mondy)}`;
    view.anim?.Play();
    // A view without a state component still gets its text.
    if (view.win) view.win.state = win;
  }
}

/** Shows how much a seat has gained or lost. */
export class GoldTipView extends TokenableView implements IMoneyTipView {
  /** One label for gains, and one for losses. */
  goldTxts: Label[] = [];

  get win(): AStateView | undefined {
    return this.node.get(AStateView);
  }

  get anim(): AnimView | undefined {
    return this.node.get(AnimView);
  }

  set gold(v: string) {
    // Both labels get the same text, since the state set from `win` decides which one is seen.
    for (const label of this.goldTxts) label.text = v;
  }
}

export class GoldTipJoin extends joinIn(IMoneyTipView, GoldTipView) {}

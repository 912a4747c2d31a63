// Unused: shows, directly after a bomb, what a seat has gained or lost.

import { Component } from '../../../engine';
import { AutoBind, IForeacher, IIdFilter, joinIn, objectMgr } from '../../../framework';
import { IStateModel, type StateView } from '../../../toolkit';
import { IMasterView } from '../../bidding/interfaces';
import {
  IBoomFinishBus,
  IBoomFinishView,
  IBoomFinishViewBus,
  type IMondyTipModel,
  IMoneyTipBus,
  IOwnTokenBus,
  IToken,
} from '../interfaces';
import { GoldTipView, MoneyTipViewBus } from '../moneyTips';

@AutoBind(IBoomFinishBus)
export class BoomFinishBus implements IBoomFinishBus {
  /**
   * A result can appear twice: in the bomb views whose id matches the tip and, if the tip belongs
   * to the own seat, in the ordinary money tip as well. `IMoneyTipBus` takes a list, hence the
   * array of one.
   */
  Process(tip: IMondyTipModel): void {
    objectMgr.Single(IForeacher).Model(IBoomFinishView, IIdFilter, IBoomFinishViewBus, tip);
    if (objectMgr.Single(IOwnTokenBus).Test(tip)) objectMgr.Single(IMoneyTipBus).Process([tip]);
  }
}

@AutoBind(IBoomFinishViewBus)
export class BoomFinishViewBus extends MoneyTipViewBus implements IBoomFinishViewBus {
  override Process(tip: IMondyTipModel, view: IBoomFinishView): void {
    // Zero never reaches the inherited formatting. The win label gets the invalid state instead,
    // which hides an amount left from an earlier bomb.
    if (tip.mondy !== 0) super.Process(tip, view);
    else if (view.win) view.win.state = IStateModel.Invailid.state;
  }
}

export class BoomFinishJoin extends joinIn(IBoomFinishView, GoldTipView) {}

/**
 * The values serve as state numbers of `lossState`, so their order must match the order of its
 * states: 0 for the landlord, 1 for the farmer.
 */
export enum Loser {
  Landlord,
  Farmer,
}

export class BoomTipMasterView extends Component implements IMasterView {
  lossState!: StateView;
  private isMaster = false;

  get id(): number {
    // Read anew on each access, so the view follows the shared token instead of keeping a copy.
    return objectMgr.Single(IToken).id;
  }

  get active(): boolean {
    return this.isMaster;
  }

  set active(active: boolean) {
    this.isMaster = active;
    this.lossState.state = active ? Loser.Landlord : Loser.Farmer;
  }

  start(): void {
    // Makes the view reachable through `GetNewedObjects(IMasterView)`.
    objectMgr.AddToNewed(IMasterView, this);
  }
}

import { Component, type Kind } from '../../engine';
import { AJoinIn, AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import type { StateView } from '../../toolkit';
import { IMasterView, IOwnTokenBus, IToken } from '../turns/interfaces';
import {
  IBoomFinishBus,
  IBoomFinishView,
  IBoomFinishViewBus,
  type IMondyTipModel,
  IMoneyTipBus,
} from './interfaces';
import { GoldTipView, MoneyTipViewBus } from './moneyTips';

@AutoBind(IBoomFinishBus)
export class BoomFinishBus implements IBoomFinishBus {
  Process(tip: IMondyTipModel): void {
    objectMgr.Single(IForeacher).Model(IBoomFinishView, IIdFilter, IBoomFinishViewBus, tip);
    if (objectMgr.Single(IOwnTokenBus).Test(tip)) objectMgr.Single(IMoneyTipBus).Process([tip]);
  }
}

@AutoBind(IBoomFinishViewBus)
export class BoomFinishViewBus extends MoneyTipViewBus implements IBoomFinishViewBus {
  override Process(tip: IMondyTipModel, view: IBoomFinishView): void {
    if (tip.mondy !== 0) super.Process(tip, view);
    else if (view.win) view.win.state = -1;
  }
}

export class BoomFinishJoin extends AJoinIn {
  protected getInterfaceType(): Kind<unknown> {
    return IBoomFinishView;
  }

  protected getImplementType(): Kind<unknown> {
    return GoldTipView;
  }
}

/** A loss looks different for the landlord, who pays twice. */
export class BoomTipMasterView extends Component implements IMasterView {
  lossState!: StateView;
  private isMaster = false;

  get id(): number {
    return objectMgr.Single(IToken).id;
  }

  get active(): boolean {
    return this.isMaster;
  }

  set active(active: boolean) {
    this.isMaster = active;
    this.lossState.state = active ? 0 : 1;
  }

  start(): void {
    objectMgr.AddToNewed(IMasterView, this);
  }
}

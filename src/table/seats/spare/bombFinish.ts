// Unused: shows, directly after a bomb, what a seat has gained or lost.

import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../../framework';
import { IStateModel } from '../../../toolkit';
import {
  IBoomFinishBus,
  IBoomFinishView,
  IBoomFinishViewBus,
  type IMondyTipModel,
  IMoneyTipBus,
  IOwnTokenBus,
} from '../interfaces';
import { MoneyTipViewBus } from '../moneyTips';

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
    else if (view.win) view.win.state = IStateModel.Invailid.state;
  }
}

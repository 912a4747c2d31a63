import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { IStateModel, IStateViewBus, StateView } from '../../toolkit';
import { ITokenTaker, ITokenViewBus } from '../seats/interfaces';
import { IUserOperationTipBus, IUserOperationTipView, type IUserOpTipModel } from './interfaces';

/** Its states stand in the order of `UserOperationType`. */
export class UserOperationTipView extends StateView implements IUserOperationTipView {
  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  start(): void {
    objectMgr.AddToNewed(IUserOperationTipView, this);
  }
}

@AutoBind(IUserOperationTipBus)
export class UserOperationTipBus implements IUserOperationTipBus {
  Process(modle: IUserOpTipModel): void {
    this.show(modle);
    const next = objectMgr.Single(ITokenTaker).Next(modle.id);
    this.show({ ...IStateModel.Invailid, id: next });
  }

  Clear(): void {
    objectMgr.Single(IStateViewBus).SetState(IUserOperationTipView, IStateModel.Invailid);
  }

  private show(modle: IUserOpTipModel): void {
    objectMgr.Single(IForeacher).Model(IUserOperationTipView, IIdFilter, IStateViewBus, modle);
  }
}

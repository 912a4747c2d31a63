import type { Class } from '../../engine';
import { AutoBind, joinIn, objectMgr } from '../../framework';
import { type IStateView, IStateViewBus, StateView } from '../../toolkit';
import { ICardTipBus } from '../plays/interfaces';
import { IOwnTokenBus } from '../seats/interfaces';
import {
  type IOperationBus,
  type IOperationModel,
  IUserOperationBus,
  IUserOperationView,
  TurnButtons,
} from './interfaces';

/** A panel that shows only while the own seat acts. */
abstract class OperationBus implements IOperationBus {
  Process({ id, state }: IOperationModel): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test({ id });
    this.processInternal({ id, state: isOwn ? state : TurnButtons.None });
  }

  protected processInternal(modle: IOperationModel): void {
    objectMgr.Single(IStateViewBus).SetState(this.getOperationIViewType(), modle);
  }

  protected abstract getOperationIViewType(): Class<IStateView>;
}

/** Who holds nothing that beats the table can only pass. */
@AutoBind(IUserOperationBus)
export class UserOperationBus extends OperationBus implements IUserOperationBus {
  MasterState(id: number): void {
    this.Process({ id, state: TurnButtons.Call });
  }

  OutCardState(id: number): void {
    this.Process({ id, state: TurnButtons.Play });
  }

  PassState(id: number): void {
    this.Process({ id, state: TurnButtons.PassOnly });
  }

  protected override processInternal({ id, state }: IOperationModel): void {
    const tips = objectMgr.Single(ICardTipBus);
    const mustPass = state === TurnButtons.Play && !tips.tipable;
    if (state === TurnButtons.Play && !mustPass) tips.AutoRun();
    super.processInternal({ id, state: mustPass ? TurnButtons.PassOnly : state });
  }

  protected getOperationIViewType(): Class<IStateView> {
    return IUserOperationView;
  }
}

export class UserOperationJoin extends joinIn(IUserOperationView, StateView) {}

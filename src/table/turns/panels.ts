import { Component, type Kind } from '../../engine';
import { AutoBind, joinIn, objectMgr, send } from '../../framework';
import { IStateModel, type IStateView, IStateViewBus, StateView } from '../../toolkit';
import { ITrustReq } from '../messages/interfaces';
import { ICardTipBus } from '../plays/interfaces';
import {
  type IOperationBus,
  type IOperationModel,
  IOwnTokenBus,
  ISystemOpBus,
  ISystemOperationView,
  ISystemOpState,
  IToken,
  IUserOperationBus,
  IUserOperationView,
} from './interfaces';
import { OperationView } from './operationView';

const NOTHING = -1;

/** A panel that shows only while the own seat acts. */
abstract class OperationBus implements IOperationBus {
  Process({ id, state }: IOperationModel): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test({ id });
    this.processInternal({ id, state: isOwn ? state : NOTHING });
  }

  protected processInternal(modle: IOperationModel): void {
    objectMgr.Single(IStateViewBus).SetState(this.getOperationIViewType(), modle);
  }

  protected abstract getOperationIViewType(): Kind<IStateView>;
}

const CALL = 0;
const PLAY = 1;
const PASS = 2;

@AutoBind(IUserOperationBus)
export class UserOperationBus extends OperationBus implements IUserOperationBus {
  MasterState(id: number): void {
    this.Process({ id, state: CALL });
  }

  OutCardState(id: number): void {
    this.Process({ id, state: PLAY });
  }

  PassState(id: number): void {
    this.Process({ id, state: PASS });
  }

  protected override processInternal({ id, state }: IOperationModel): void {
    const tips = objectMgr.Single(ICardTipBus);
    const mustPass = state === PLAY && !tips.tipable;
    if (state === PLAY && !mustPass) tips.AutoRun();
    super.processInternal({ id, state: mustPass ? PASS : state });
  }

  protected getOperationIViewType(): Kind<IStateView> {
    return IUserOperationView;
  }
}

const TRUST = 0;
const USER_OP = 2;

@AutoBind(ISystemOpBus)
export class SystemOpBus implements ISystemOpBus {
  Process(modle: IOperationModel): void {
    if (objectMgr.Single(IOwnTokenBus).Test(modle)) this.show(modle);
  }

  UserOp(): void {
    this.Process({ id: objectMgr.Single(IToken).id, state: USER_OP });
  }

  Clear(): void {
    this.show(IStateModel.Invailid);
  }

  private show(modle: IStateModel): void {
    objectMgr.Single(IStateViewBus).SetState(ISystemOperationView, modle);
    objectMgr.Single(ISystemOpState).isTrust = modle.state === TRUST;
  }
}

@AutoBind(ISystemOpState)
export class SystemOpState implements ISystemOpState {
  isTrust = false;
  isAutoOut = false;

  canOperated(): boolean {
    return !this.isTrust && !this.isAutoOut;
  }

  Clear(): void {
    this.isTrust = false;
    this.isAutoOut = false;
  }
}

/** The panel changes when the server has agreed. */
export class CancelTrustBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => send(ITrustReq));
  }
}

export class UserOperationJoin extends joinIn(IUserOperationView, StateView) {}

export class SystemOperationJoin extends joinIn(ISystemOperationView, StateView) {}

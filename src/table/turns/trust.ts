/*
 * Tracks whether the server or the player controls the own seat, and shows the matching panel. A
 * state notice goes from PlayerStateDealer to SystemOpBus, which drops notices for other seats and
 * then updates the view and the isTrust flag. Other code reads that flag through canOperated. A
 * tap on the cancel button only sends a request and changes no state here.
 */
import { Component, log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, joinIn, objectMgr, send } from '../../framework';
import { IStateModel, IStateViewBus, OperationView, StateView } from '../../toolkit';
import { ITrustReq } from '../messages/interfaces';
import { IPlayerStateNorify, ITrustRes } from '../messages/trust';
import { RoundState } from '../round/roundState';
import { IOwnTokenBus, IToken, Place } from '../seats/interfaces';
import {
  type IOperationModel,
  ISystemOpBus,
  ISystemOperationView,
  ISystemOpState,
  IUserOperationBus,
  TurnButtons,
  WhoPlays,
} from './interfaces';

@AutoBind(ISystemOpBus)
export class SystemOpBus implements ISystemOpBus {
  Process(model: IOperationModel): void {
    if (objectMgr.Single(IOwnTokenBus).Test(model)) this.show(model);
  }

  UserOp(): void {
    this.Process({ id: objectMgr.Single(IToken).id, state: WhoPlays.Player });
  }

  Clear(): void {
    this.show(IStateModel.Invailid);
    // TurnButtons.None hides the turn buttons, and Place.Nobody makes sure that no seat keeps an
    // offer.
    objectMgr.Single(IUserOperationBus).Process({ id: Place.Nobody, state: TurnButtons.None });
  }

  /**
   * Sets the panel and the flag together so that they agree. A state other than Server makes
   * isTrust false.
   */
  private show(model: IStateModel): void {
    objectMgr.Single(IStateViewBus).SetState(ISystemOperationView, model);
    objectMgr.Single(ISystemOpState).isTrust = model.state === WhoPlays.Server;
  }
}

@RoundState(ISystemOpState)
export class SystemOpState implements ISystemOpState {
  isTrust = false;
  isAutoOut = false;

  /**
   * The two flags block the player independently, so clearing one is not enough while the other is
   * set.
   */
  canOperated(): boolean {
    return !this.isTrust && !this.isAutoOut;
  }

  Clear(): void {
    this.isTrust = false;
    this.isAutoOut = false;
  }
}

/** The button that ends autoplay. */
export class CancelTrustBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => send(ITrustReq));
  }
}

export class SystemOperationJoin extends joinIn(ISystemOperationView, StateView) {}

@autoJoin(ITrustRes)
export class TrustErrorDealer implements IProtoDealer<ITrustRes> {
  Deal(_net: INet, { errorcode }: ITrustRes): void {
    if (errorcode !== 0) console.error('TrustErrorDealer', errorcode);
  }
}

@autoJoin(IPlayerStateNorify)
export class PlayerStateDealer implements IProtoDealer<IPlayerStateNorify> {
  Deal(_net: INet, notice?: IPlayerStateNorify): void {
    log('PlayerStateDealer', notice);
    // A notice for WhoPlays.Nobody is skipped, so the last panel and flag remain.
    if (notice && notice.state !== WhoPlays.Nobody) objectMgr.Single(ISystemOpBus).Process(notice);
  }
}

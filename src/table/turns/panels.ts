/*
 * Chooses which set of buttons the player sees in a turn. The named methods turn a seat and a
 * situation into a state, `Process` replaces the state if another seat acts, and `processInternal`
 * passes the result to the views of the type that the subclass names.
 */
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
} from './interfaces';

const NOTHING = -1;

/** A panel that shows only while the own seat acts. */
abstract class OperationBus implements IOperationBus {
  Process({ id, state }: IOperationModel): void {
    const isOwn = objectMgr.Single(IOwnTokenBus).Test({ id });
    // The turn of another seat hides the panel, so callers can report each turn without checking
    // whose it is.
    this.processInternal({ id, state: isOwn ? state : NOTHING });
  }

  protected processInternal(modle: IOperationModel): void {
    objectMgr.Single(IStateViewBus).SetState(this.getOperationIViewType(), modle);
  }

  protected abstract getOperationIViewType(): Class<IStateView>;
}

/**
 * These three numbers equal `Call`, `Play` and `PassOnly` of `TurnButtons` and select the state of
 * the view.
 */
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
    // If no tip is available, a turn to play (1) becomes a turn to pass (2). Otherwise `AutoRun`
    // is called before the buttons appear. For other seats the state is already -1 here, so
    // neither happens.
    const mustPass = state === PLAY && !tips.tipable;
    if (state === PLAY && !mustPass) tips.AutoRun();
    super.processInternal({ id, state: mustPass ? PASS : state });
  }

  protected getOperationIViewType(): Class<IStateView> {
    return IUserOperationView;
  }
}

export class UserOperationJoin extends joinIn(IUserOperationView, StateView) {}

/*
 * Handles the server's answers during the bidding and keeps the highest bid. An accepted bid
 * arrives as a notice: `CallScoreDealer` moves the turn on, then passes the score to `ScoreBus`,
 * which updates the shared `IScore`, the label on the table and the bid buttons. A rejected bid
 * only gives the turn back to the player.
 */
import { log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  type INet,
  type IProtoDealer,
  joinIn,
  objectMgr,
} from '../../framework';
import { ICallScoreNotify, ICallScoreRes } from '../messages/bidding';
import { RoundState } from '../round/roundState';
import { ICallScoreSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  IUserOperationBus,
  IUserOperationTipBus,
  type IUserOpTipModel,
} from '../turns/interfaces';
import { ScoreView, ScoreViewBus } from './bidButtons';
import { ILastScoreViewBus, IMasterOperationViewBus, IScore, IScoreBus, IScoreView } from './interfaces';

/** Lets the player bid again if the server has rejected a bid. */
@autoJoin(ICallScoreRes)
export class CallScoreErrorDealer implements IProtoDealer<ICallScoreRes> {
  Deal(_net: INet, { errcode }: ICallScoreRes): void {
    console.error('CallScoreErrorDealer', errcode);
    // The code 0 means success, which needs no action here because the notice updates the table.
    if (errcode !== 0) objectMgr.Single(IUserOperationBus).Refused();
  }
}

@autoJoin(ICallScoreNotify)
export class CallScoreDealer implements IProtoDealer<ICallScoreNotify> {
  Deal(_net: INet, notice: ICallScoreNotify): void {
    log('CallScoreDealer', notice);
    const { countdown, score } = notice;
    // If neither the turn nor the highest bid changes, the table already shows the bid.
    const isHigher = score.value > objectMgr.Single(IScore).value;
    // A pass is never higher, so it gets through only because the turn changes. A repeated notice
    // with the same bid and the current countdown stops here, and its sound is not played twice.
    if (!isHigher && objectMgr.Single(IUserOperationBus).isCurrent(countdown)) return;
    objectMgr.Single(ICountDownBus).Process(countdown);
    objectMgr.Single(IUserOperationBus).MasterState(countdown.id);
    objectMgr.Single(IScoreBus).Process(score);
    objectMgr.Single(IUserOperationTipBus).Process(this.getMasterTipState(notice));
    objectMgr.Single(ICallScoreSound).Play(score.value);
  }

  /** The scores 0 (pass), 1 and 2 are also values of `UserOperationType`. */
  private getMasterTipState({ previousToken, score }: ICallScoreNotify): IUserOpTipModel {
    return { id: previousToken, state: score.value };
  }
}

@RoundState(IScore)
export class Score implements IScore {
  constructor(public value = 0) {}
}

@AutoBind(IScoreBus)
export class ScoreBus implements IScoreBus {
  Process({ value }: IScore): void {
    const score = objectMgr.Single(IScore);
    // Passes and late lower bids must not reduce the highest bid: after 2, a 1 leaves it at 2.
    score.value = Math.max(score.value, value);
    objectMgr.Single(IForeacher).ModelForeachView(IScoreView, ILastScoreViewBus, score);
    // Hands over the stored maximum, not the incoming value. Otherwise a pass after a bid of 1
    // would enable the button for 1 again.
    objectMgr.Single(IMasterOperationViewBus).Process({ score });
  }
}

@AutoBind(ILastScoreViewBus)
export class LastScoreViewBus extends ScoreViewBus implements ILastScoreViewBus {
  protected override format(value: number): string {
    return `${value}底`;
  }
}

/** Shows the highest bid of the round. */
export class ScoreJoin extends joinIn(IScoreView, ScoreView) {}

import { log } from '../../engine';
import {
  autoJoin,
  decodes,
  encodes,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import { type IScore, IScoreBus } from '../bidding/interfaces';
import { ITokenTaker } from '../seats/interfaces';
import { ICallScoreSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  type ICountDownModel,
  IUserOperationBus,
  IUserOperationTipBus,
  type IUserOpTipModel,
} from '../turns/interfaces';
import { ICallScoreReq, ICountDownConvert, IInfoBus, ITokenConvert } from './interfaces';

export const CallScoreSerializabler = encodes(ICallScoreReq, proto.ReqCallScore, (request, { score }) => {
  objectMgr.Single(IInfoBus).Process(request);
  request.callScore = score;
  log('CallScoreSerializabler', request);
});

/** Comes only after a bid that the server refuses. */
@protoRef(ICallScoreReq)
export class ICallScoreRes extends IProto {
  errcode!: number;
}

export const CallScoreErrorDeserializabler = decodes(ICallScoreRes, proto.AckCallScore, ({ result }) => ({
  errcode: result,
}));

/** The buttons still show: the player may call again. */
@autoJoin(ICallScoreRes)
export class CallScoreErrorDealer implements IProtoDealer<ICallScoreRes> {
  Deal(_net: INet, { errcode }: ICallScoreRes): void {
    console.error('CallScoreErrorDealer', errcode);
  }
}

/** A seat has called, and the next one is to. */
@protoType(proto.NotCallScore.code)
export class ICallScoreNotify extends IProto {
  countdown!: ICountDownModel;
  score!: IScore;
  /** Who has called. */
  previousToken!: number;
}

export const CallScoreDeserializabler = decodes(ICallScoreNotify, proto.NotCallScore, notice => {
  const { nextSeat, lastActionSeat, callScore } = notice;
  const bidder = nextSeat < 0 ? lastActionSeat : objectMgr.Single(ITokenTaker).Previous(nextSeat);
  return {
    countdown: objectMgr.Single(ICountDownConvert).toModel(notice),
    score: { value: callScore },
    previousToken: objectMgr.Single(ITokenConvert).toLocal(bidder),
  };
});

@autoJoin(ICallScoreNotify)
export class CallScoreDealer implements IProtoDealer<ICallScoreNotify> {
  Deal(_net: INet, notice: ICallScoreNotify): void {
    log('CallScoreDealer', notice);
    const { countdown, score } = notice;
    objectMgr.Single(ICountDownBus).Process(countdown);
    objectMgr.Single(IUserOperationBus).MasterState(countdown.id);
    objectMgr.Single(IScoreBus).Process(score);
    objectMgr.Single(IUserOperationTipBus).Process(this.getMasterTipState(notice));
    objectMgr.Single(ICallScoreSound).Play(score.value);
  }

  /** The tips of the bids stand in the order of their values. */
  private getMasterTipState({ previousToken, score }: ICallScoreNotify): IUserOpTipModel {
    return { id: previousToken, state: score.value };
  }
}

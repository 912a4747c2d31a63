import { log } from '../../engine';
import { decodes, encodes, IProto, objectMgr, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { IScore } from '../bidding/interfaces';
import { IInfoBus } from '../round/interfaces';
import { ITokenTaker } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';
import { ICallScoreReq, ICountDownConvert, ITokenConvert } from './interfaces';

export const CallScoreSerializabler = encodes(ICallScoreReq, proto.ReqCallScore, (request, { score }) => {
  objectMgr.Single(IInfoBus).Process(request);
  request.callScore = score;
  log('CallScoreSerializabler', request);
});

/** The reply to a bid that the server rejects. An accepted bid gets no reply. */
@protoRef(ICallScoreReq)
export class ICallScoreRes extends IProto {
  errcode!: number;
}

export const CallScoreErrorDeserializabler = decodes(ICallScoreRes, proto.AckCallScore, ({ result }) => ({
  errcode: result,
}));

/** A seat has made a bid, and it is the next seat's turn. */
@protoType(proto.NotCallScore.code)
export class ICallScoreNotify extends IProto {
  countdown!: ICountDownModel;
  score!: IScore;
  /** The seat that has made the bid. */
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

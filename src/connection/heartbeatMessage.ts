/*
 * Carries a heartbeat's `time` in the protobuf field `times`, and hands the time from the reply to
 * `IHeartbeat.OnHeart`. A request without data sends 1; a missing reply is reported as 0.
 */
import { autoJoin, decodes, encodes, type INet, objectMgr, ProtoDealer } from '../framework';
import { proto } from '../protocol';
import { IHeartbeat, IHeartbeatReq, IHeartbeatRes } from './interfaces';

export const HeartbeatSerializable = encodes(
  IHeartbeatReq,
  proto.Heartbeat,
  (request, data?: IHeartbeatReq) => {
    request.times = data?.time ?? 1;
  },
);
export const HeartBeatDeserializabler = decodes(IHeartbeatRes, proto.Heartbeat, ({ times }) => ({
  time: times,
}));

@autoJoin(IHeartbeatRes)
export class HeartbeatDealer extends ProtoDealer<IHeartbeatRes> {
  protected Execute(_net: INet, reply?: IHeartbeatRes): void {
    objectMgr.Single(IHeartbeat).OnHeart(reply?.time ?? 0);
  }
}

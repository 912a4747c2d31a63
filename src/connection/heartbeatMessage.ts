import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  type ISerializable,
  objectMgr,
  ProtoDealer,
} from '../framework';
import { proto } from '../protocol';
import { IHeartbeat } from '.';
import { IHeartbeatReq, IHeartbeatRes } from './interfaces';

@bindProto(IHeartbeatReq)
export class HeartbeatSerializable implements ISerializable<IHeartbeatReq> {
  Serialize(request?: IHeartbeatReq): Uint8Array {
    return proto.Heartbeat.encode({ times: request?.time ?? 1 }).finish();
  }
}

@bindProto(IHeartbeatRes)
export class HeartBeatDeserializabler implements IDeserializable<IHeartbeatRes> {
  Deserialize(body: Uint8Array): IHeartbeatRes {
    return { time: proto.Heartbeat.decode(body).times };
  }
}

@autoJoin(IHeartbeatRes)
export class HeartbeatDealer extends ProtoDealer<IHeartbeatRes> {
  protected Execute(_net: INet, reply?: IHeartbeatRes): void {
    objectMgr.Single(IHeartbeat).OnHeart(reply?.time ?? 0);
  }
}

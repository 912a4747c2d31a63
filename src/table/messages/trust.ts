import { log } from '../../engine';
import {
  bindProto,
  decodes,
  encodes,
  type IDeserializable,
  IProto,
  objectMgr,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import { IInfoBus } from '../round/interfaces';
import { WhoPlays } from '../turns/interfaces';
import { ITokenConvert, ITrustReq } from './interfaces';

export const TrustSerializabler = encodes(ITrustReq, proto.ReqTrust, request => {
  objectMgr.Single(IInfoBus).Process(request);
  request.status = 1;
});

@protoRef(ITrustReq)
export class ITrustRes extends IProto {
  errorcode!: number;
}

export const TrustErrorDeserializabler = decodes(ITrustRes, proto.AckTrust, ({ result }) => ({
  errorcode: result,
}));

/** The server has started or stopped playing for a seat. */
@protoType(proto.NotChairStatus.code)
export class IPlayerStateNorify extends IProto {
  id!: number;
  state!: WhoPlays;
}

@bindProto(IPlayerStateNorify)
export class PlayerStateDeserializabler implements IDeserializable<IPlayerStateNorify> {
  Deserialize(body: Uint8Array): IPlayerStateNorify | undefined {
    const { type, chair } = proto.NotChairStatus.decode(body);
    log('PlayerStateDeserializabler', type, chair);
    return chair && { id: objectMgr.Single(ITokenConvert).toLocal(chair.seatNo), state: this.getState(type) };
  }

  private getState(type: number): WhoPlays {
    if (type === proto.ChairChange.TrustBegins) return WhoPlays.Server;
    return type === proto.ChairChange.TrustEnds ? WhoPlays.Player : WhoPlays.Nobody;
  }
}

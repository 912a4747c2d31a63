// Unused: the message that a player is ready, and the request for the list of rooms.

import { Access, CODE, ToBytes } from '../../../connection';
import { log } from '../../../engine';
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
  send,
} from '../../../framework';
import { proto } from '../../../protocol';
import { IRoomInfo, ITableInfo } from '../../round/interfaces';
import { IOwnUserModel, IToken } from '../../seats/interfaces';
import { IEnterRoomReq } from '../interfaces';

@protoType(proto.ReqReady.code)
export class IReadyReq extends IProto {}

@protoRef(IReadyReq)
export class IReadyRes extends IProto {}

export const ReadySerializabler = encodes(IReadyReq, proto.ReqReady, request => {
  const { id, mapId } = objectMgr.Single(ITableInfo);
  request.tableId = ToBytes(id);
  request.tableMapId = mapId;
  request.seatNo = objectMgr.Single(IToken).id;
  request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  request.status = 0;
});
export const ReadyDeserializabler = decodes(IReadyRes, proto.AckReady, () => undefined);

@autoJoin(IReadyRes)
export class ReadyDealer implements IProtoDealer<IReadyRes> {
  Deal(): void {
    log('ReadyDealer');
  }
}

@protoType(CODE(Access, 0x02))
export class IRoomListReq extends IProto {}

@protoRef(IRoomListReq)
export class IRoomListRes extends IProto {
  info!: IRoomInfo;
}

@autoJoin(IRoomListRes)
export class RoomListDealer implements IProtoDealer<IRoomListRes> {
  Deal(_net: INet, reply?: IRoomListRes): void {
    if (!reply) return;
    const { id, mapId } = reply.info;
    Object.assign(objectMgr.Single(IRoomInfo), { id, mapId });
    send(IEnterRoomReq);
  }
}

import { ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import { decodes, encodes, IProto, objectMgr, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import { IRoomInfo, ITableInfo } from '../round/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IEnterRoomReq } from './interfaces';

export const EnterRoomSerializabler = encodes(IEnterRoomReq, proto.ReqEnterRoom, request => {
  const room = objectMgr.Single(IRoomInfo);
  request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  request.roomId = room.id;
  request.mapId = room.mapId;
  request.tableId = ToBytes(objectMgr.Single(ITableInfo).id);
  log('EnterRoomSerializabler', request.userId);
});

@protoRef(IEnterRoomReq)
export class IEnterRoomRes extends IProto {
  result!: number;
  info!: ITableInfo;
}

export const EnterRoomDeserializabler = decodes(IEnterRoomRes, proto.AckEnterRoom, answer => {
  log(answer);
  return { result: answer.result, info: { id: ToStr(answer.tableId), mapId: answer.tableMapId } };
});

/** The server has assigned a table, or moved the player to another table. */
@protoType(proto.NotEnterTable.code)
export class IEnterTableNotify extends IProto {
  info!: ITableInfo;
}

export const EnterTableNotifyDeserializabler = decodes(IEnterTableNotify, proto.NotEnterTable, notice => ({
  info: { id: ToStr(notice.tableId), mapId: notice.tableMapId },
}));

import { ToBytes, ToStr } from '../../connection';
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
  send,
} from '../../framework';
import { proto } from '../../protocol';
import { IGameingBus } from '../round/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IEnterRoomReq, IRoomInfo, ITableInfo } from './interfaces';
import { IEnterTableReq } from './snapshot';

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

function goToTable(info?: ITableInfo): void {
  Object.assign(objectMgr.Single(ITableInfo), info);
  objectMgr.Single(IGameingBus).Run();
  send(IEnterTableReq);
}

/** Also a refusal leads to the table, whose answer then tells that there is none. */
@autoJoin(IEnterRoomRes)
export class EnterRoomDealer implements IProtoDealer<IEnterRoomRes> {
  Deal(_net: INet, reply?: IEnterRoomRes): void {
    log('EnterRoomDealer');
    goToTable(reply?.info);
  }
}

/** The server has found a table, or another one. */
@protoType(proto.NotEnterTable.code)
export class IEnterTableNotify extends IProto {
  info!: ITableInfo;
}

export const EnterTableNotifyDeserializabler = decodes(IEnterTableNotify, proto.NotEnterTable, notice => ({
  info: { id: ToStr(notice.tableId), mapId: notice.tableMapId },
}));

@autoJoin(IEnterTableNotify)
export class EnterTableNotifyDealer implements IProtoDealer<IEnterTableNotify> {
  Deal(_net: INet, notice?: IEnterTableNotify): void {
    log('EnterTableNotifyDealer');
    goToTable(notice?.info);
  }
}

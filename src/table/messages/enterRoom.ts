import { ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  IProto,
  type IProtoDealer,
  type ISerializable,
  objectMgr,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import { IGameingBus } from '../round/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IEnterRoomReq, IRoomInfo, ITableInfo } from './interfaces';
import { IEnterTableReq } from './snapshot';

@bindProto(IEnterRoomReq)
export class EnterRoomSerializabler implements ISerializable<IEnterRoomReq> {
  Serialize(): Uint8Array {
    const room = objectMgr.Single(IRoomInfo);
    const userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
    log('EnterRoomSerializabler', userId);
    return proto.ReqEnterRoom.encode({
      userId,
      roomId: room.id,
      mapId: room.mapId,
      tableId: ToBytes(objectMgr.Single(ITableInfo).id),
    }).finish();
  }
}

@protoRef(IEnterRoomReq)
export class IEnterRoomRes extends IProto {
  result!: number;
}

@bindProto(IEnterRoomRes)
export class EnterRoomDeserializabler implements IDeserializable<IEnterRoomRes> {
  Deserialize(body: Uint8Array): IEnterRoomRes {
    const answer = proto.AckEnterRoom.decode(body);
    log(answer);
    Object.assign(objectMgr.Single(ITableInfo), { id: ToStr(answer.tableId), mapId: answer.tableMapId });
    return { result: answer.result };
  }
}

/** Also a refusal leads to the table, whose answer then tells that there is none. */
@autoJoin(IEnterRoomRes)
export class EnterRoomDealer implements IProtoDealer<IEnterRoomRes> {
  Deal(net: INet): void {
    log('EnterRoomDealer');
    objectMgr.Single(IGameingBus).Run();
    net.Send(IEnterTableReq);
  }
}

/** The server has found a table, or another one. */
@protoType(proto.NotEnterTable.code)
export class IEnterTableNotify extends IProto {
  info!: ITableInfo;
}

@bindProto(IEnterTableNotify)
export class EnterTableNotifyDeserializabler implements IDeserializable<IEnterTableNotify> {
  Deserialize(body: Uint8Array): IEnterTableNotify {
    const { tableId, tableMapId } = proto.NotEnterTable.decode(body);
    return { info: { id: ToStr(tableId), mapId: tableMapId } };
  }
}

@autoJoin(IEnterTableNotify)
export class EnterTableNotifyDealer implements IProtoDealer<IEnterTableNotify> {
  Deal(net: INet, notice?: IEnterTableNotify): void {
    log('EnterTableNotifyDealer');
    Object.assign(objectMgr.Single(ITableInfo), notice?.info);
    net.Send(IEnterTableReq);
  }
}

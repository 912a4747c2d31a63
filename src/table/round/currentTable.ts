import { type LoginAck, ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { ITokenConvert } from '../messages/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IInfoBus, IRoomInfo, ITableInfo, ITableInfoBus } from './interfaces';
import { whereabouts } from './whereabouts';

@AutoBind(IRoomInfo)
export class RoomInfo implements IRoomInfo {
  id = 1;
  mapId = 0;
}

@AutoBind(ITableInfo)
export class TableInfo implements ITableInfo {
  id = '';
  mapId = 0;
}

@AutoBind(ITableInfoBus)
export class TableInfoBus implements ITableInfoBus {
  get isInTable(): boolean {
    const { id } = objectMgr.Single(ITableInfo);
    log('isInTable.id', id);
    return id !== '';
  }

  Update(answer: LoginAck): void {
    const id = ToStr(answer.tableId);
    objectMgr.Single(IOwnUserModel).userId = answer.uid; // a result may arrive before the hall is open
    whereabouts.locate(id);
    log('Update.id', id);
  }
}

@AutoBind(IInfoBus)
export class InfoBus implements IInfoBus {
  Process(request: Parameters<IInfoBus['Process']>[0]): void {
    const table = objectMgr.Single(ITableInfo);
    request.tableId = ToBytes(table.id);
    request.tableMapId = table.mapId;
    request.seatNo = objectMgr.Single(ITokenConvert).seat;
    request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  }
}

import { log } from '../../engine/index';
import { AutoBind, objectMgr } from '../../framework/index';
import { IAdManager, IRewardAd } from '../../host/interfaces';
import { ITokenConvert } from './interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import {
  IInfoBus,
  IRoomInfo,
  ITableInfo,
  ITableInfoBus,
  IVideoAdInfo,
  IVideoAdInfoSeter,
  type LoginAnswer,
} from '../../connection/interfaces';
import { ToBytes, ToStr } from '../../connection/values';

@AutoBind(IRoomInfo)
export class RoomInfo extends IRoomInfo {
  id = 1;
  mapId = 0;
}

@AutoBind(ITableInfo)
export class TableInfo extends ITableInfo {
  id = '';
  mapId = 0;
}

@AutoBind(ITableInfoBus)
export class TableInfoBus extends ITableInfoBus {
  get isInTable(): boolean {
    const { id } = objectMgr.Single(ITableInfo);
    log('isInTable.id', id);
    return id !== '';
  }

  Update(answer: LoginAnswer): void {
    const table = objectMgr.Single(ITableInfo);
    table.id = ToStr(answer.tableId);
    log('Update.id', table.id);
  }
}

@AutoBind(IInfoBus)
export class InfoBus extends IInfoBus {
  Process(request: Parameters<IInfoBus['Process']>[0]): void {
    const table = objectMgr.Single(ITableInfo);
    request.tableId = ToBytes(table.id);
    request.tableMapId = table.mapId;
    request.seatNo = objectMgr.Single(ITokenConvert).seat;
    request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  }
}

@AutoBind(IVideoAdInfo)
export class VideoAdInfo extends IVideoAdInfo {
  cpm = 0;
  ad_id = '0';
  ad_source = '0';
  ad_close = '0';
  is_app = '0';
}

@AutoBind(IVideoAdInfoSeter)
export class VideoAdInfoSeter extends IVideoAdInfoSeter {
  Set(request: Parameters<IVideoAdInfoSeter['Set']>[0]): void {
    const ad = objectMgr.Single(IRewardAd).isUseAd ? objectMgr.Single(IAdManager).getAdInfo() : undefined;
    request.cpm = ad?.cpm ?? 0;
    request.ad_id = ToBytes(ad?.unitId ?? '');
    request.ad_source = ToBytes(ad?.source ?? '');
    request.ad_close = ToBytes(ad?.isClose ?? '');
    request.is_app = ToBytes(ad?.isApp ?? '');
  }
}

import { AutoBind } from './framework';
import { INetDectorater } from './hall/services/interfaces';
import { type AppUIType, IStartGameTri, ITableBus } from './table/hand/interfaces';
import { IBgmBus, IOwnUserModel } from './table/seats/interfaces';

// Contracts that are called already and built later. Who builds one takes its binding out here.

@AutoBind(INetDectorater)
export class NetDectorater extends INetDectorater {
  Dectorate(): void {}
}

@AutoBind(IStartGameTri)
export class StartGameTri extends IStartGameTri {
  Run(): void {}
}

@AutoBind(ITableBus)
export class TableBus extends ITableBus {
  Clear(): void {}
  TryClear(): void {}
}

@AutoBind(IBgmBus)
export class BgmBus extends IBgmBus {
  Mute = false;
  PlayByType(_type: AppUIType): void {}
}

@AutoBind(IOwnUserModel)
export class OwnUser extends IOwnUserModel {
  userInfo = {};
}

import { IAuthPageView, IJumpWebManager, IJumpWebViewModel } from './account/interfaces';
import { AutoBind } from './framework';
import { IGuideCtrl } from './guide/interfaces';
import { IRecorderButton, IRecorderButtonBus } from './hall/gifts/interfaces';
import { ITaskHandler, ITurnTableModel } from './hall/offers/interfaces';
import { IGoldBus } from './hall/rewards/interfaces';
import {
  IErrorReportHelper,
  ILobby,
  ILobbyBus,
  IMarquessProcesser,
  INetDectorater,
  IUserLvInfo,
  IViewVaryModel,
} from './hall/services/interfaces';
import { IExtractBarrageCtrl, IExtractPageBus } from './hall/withdrawal/interfaces';
import { type AppUIType, IStartGameTri, ITableBus } from './table/hand/interfaces';
import { IBgmBus, IOutCardSound, IOwnUserBus, IOwnUserModel, IPassSound } from './table/seats/interfaces';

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

@AutoBind(IPassSound)
export class PassSound extends IPassSound {
  Play(): void {}
}

@AutoBind(IOutCardSound)
export class OutCardSound extends IOutCardSound {
  Play(): void {}
}

@AutoBind(IOwnUserModel)
export class OwnUser extends IOwnUserModel {
  userInfo = {};
}

@AutoBind(IOwnUserBus)
export class OwnUserBus extends IOwnUserBus {
  Process(): void {}
  UpdateUserinfo(): void {}
  UpdateMoney(): void {}
  UpdateDiamond(): void {}
  Update(): void {}
}

@AutoBind(IJumpWebManager)
export class JumpWebManager extends IJumpWebManager {
  userAgreement(): void {}
  userPrivacyUrl(): void {}
}

@AutoBind(IJumpWebViewModel)
export class JumpWebViewModel extends IJumpWebViewModel {
  user_agreement = '';
  user_privacy_url = '';
}

@AutoBind(IAuthPageView)
export class AuthToast extends IAuthPageView {
  showToast(): void {}
}

@AutoBind(IErrorReportHelper)
export class ErrorReportHelper extends IErrorReportHelper {
  init(): void {}
  addReport(): void {}
  removeReport(): void {}
}

@AutoBind(ILobby)
export class Lobby extends ILobby {}

@AutoBind(ILobbyBus)
export class LobbyBus extends ILobbyBus {
  Process(): void {}
}

@AutoBind(IUserLvInfo)
export class UserLvInfoModel extends IUserLvInfo {}

@AutoBind(IViewVaryModel)
export class ViewVaryModel extends IViewVaryModel {
  is_new_pattern = 0;
}

@AutoBind(IMarquessProcesser)
export class IMarquessProcesserImplement extends IMarquessProcesser {
  Process(): void {}
  addMarquessData(): void {}
  setActive(): void {}
  openBarrage(): void {}
  closeBarrage(): void {}
}

@AutoBind(IGoldBus)
export class GoldBus extends IGoldBus {
  Process(): void {}
}

@AutoBind(IExtractPageBus)
export class ExtractPageBus extends IExtractPageBus {
  Process(): void {}
  setInfoActivity(): void {}
}

@AutoBind(IExtractBarrageCtrl)
export class ExtractBarrageCtrl extends IExtractBarrageCtrl {
  init(): void {}
  onGameStart(): void {}
  onSelfExtractSuc(): void {}
}

@AutoBind(ITurnTableModel)
export class TurnTableModel extends ITurnTableModel {
  update(): void {}
  enableChouJiang = () => false;
  onSettlement(): void {}
  onGameStart(): void {}
}

@AutoBind(ITaskHandler)
export class TaskHandler extends ITaskHandler {
  canGetRewardNum = -1;
  reqTaskList(): void {}
}

@AutoBind(IRecorderButton)
export class RecorderButton extends IRecorderButton {}

@AutoBind(IRecorderButtonBus)
export class RecorderButtonBus extends IRecorderButtonBus {
  Process(): void {}
}

@AutoBind(IGuideCtrl)
export class GuideCtrl extends IGuideCtrl {
  runConfig1(): void {}
  runConfig2(): void {}
}

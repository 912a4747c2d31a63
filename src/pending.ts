import { AutoBind } from './framework';
import { IGuideClickExtractModel, IGuideCtrl, IGuideModel } from './guide/interfaces';
import { IRecorderButton, IRecorderButtonBus } from './hall/gifts/interfaces';
import {
  IErrorReportHelper,
  IGameEvent,
  IMarquessProcesser,
  INetDectorater,
  IPopEnent,
  IViewVaryModel,
} from './hall/services/interfaces';

// Contracts that are called already and built later. Who builds one takes its binding out here.

@AutoBind(INetDectorater)
export class NetDectorater extends INetDectorater {
  Dectorate(): void {}
}

@AutoBind(IErrorReportHelper)
export class ErrorReportHelper extends IErrorReportHelper {
  init(): void {}
  addReport(): void {}
  removeReport(): void {}
}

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

@AutoBind(IRecorderButton)
export class RecorderButton extends IRecorderButton {}

@AutoBind(IRecorderButtonBus)
export class RecorderButtonBus extends IRecorderButtonBus {
  Process(): void {}
}

@AutoBind(IGuideCtrl)
export class GuideCtrl extends IGuideCtrl {
  isRunConfig4 = false;
  runConfig1(): void {}
  runConfig2(): void {}
}

@AutoBind(IGuideModel)
export class GuideModel extends IGuideModel {
  isShowGainView = true;
  ad_type = '';
  max_cash = 0;
  isShowToast = true;
}

@AutoBind(IPopEnent)
export class PopEvent extends IPopEnent {
  Start(): void {}
  End(): void {}
}

@AutoBind(IGameEvent)
export class GameEvent extends IGameEvent {
  Start(): void {}
  End(): void {}
}

@AutoBind(IGuideClickExtractModel)
export class GuideClickExtractModel extends IGuideClickExtractModel {
  isForceTouch = false;
  isExtractSuccess = false;
}

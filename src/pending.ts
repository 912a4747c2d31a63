import { AutoBind } from './framework';
import { IGuideClickExtractModel, IGuideCtrl, IGuideModel } from './guide/interfaces';

// Contracts that are called already and built later. Who builds one takes its binding out here.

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

@AutoBind(IGuideClickExtractModel)
export class GuideClickExtractModel extends IGuideClickExtractModel {
  isForceTouch = false;
  isExtractSuccess = false;
}

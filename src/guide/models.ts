/*
 * Holds the default state of two guide models and binds each class to the interface under which it
 * is looked up.
 */
import { AutoBind } from '../framework';
import { IGuideClickExtractModel, IGuideModel } from './interfaces';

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

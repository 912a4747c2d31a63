// Spare: the progress bar of loadingProgress.ts as a pop-up.

import { APopupView, type PopupType } from '../../toolkit';

export class LoadingPopUp extends APopupView {
  getType(): PopupType {
    return LoadingPopUp;
  }
}

// Unused: shows the progress bar from loadingProgress.ts in a pop-up.

import { APopupView, type PopupType } from '../../toolkit';

export class LoadingPopUp extends APopupView {
  getType(): PopupType {
    return LoadingPopUp;
  }
}

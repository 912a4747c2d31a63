import { APopupView, type PopupType } from '../../toolkit';

/** The bar as a pop-up; no scene has one. */
export class LoadingPopUp extends APopupView {
  getType(): PopupType {
    return LoadingPopUp;
  }
}

import { APopupView, type PopupType } from '../toolkit';

/** Asks who the player really is. */
export class AuthPopView extends APopupView {
  getType(): PopupType {
    return AuthPopView;
  }
}

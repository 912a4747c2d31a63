import type { PopupType } from '../../../toolkit';
import { closeButtonOf } from '../closeButton';
import { IPopupCloseBus } from '../interfaces';

/** The other way to keep a player at the video: without it there is nothing to close the pop-up with. */
export class PopupCloseBus extends IPopupCloseBus {
  SetActive(type: PopupType, active: boolean): void {
    const close = closeButtonOf(type);
    if (close) close.cloneBtn.node.active = active;
  }
}

// Unused: shows or hides the close button of a pop-up, as an alternative to closeByVideo.ts.

import type { PopupType } from '../../../toolkit';
import { closeButtonOf } from '../closeByVideo';
import type { IPopupCloseBus } from '../interfaces';

export class PopupCloseBus implements IPopupCloseBus {
  SetActive(type: PopupType, active: boolean): void {
    const close = closeButtonOf(type);
    if (close) close.cloneBtn.node.active = active;
  }
}

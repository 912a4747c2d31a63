// Spare: another way than closeByVideo.ts to keep a player at the video.

import type { PopupType } from '../../../toolkit';
import { closeButtonOf } from '../closeByVideo';
import type { IPopupCloseBus } from '../interfaces';

/** Without the button there is nothing to close the pop-up with. */
export class PopupCloseBus implements IPopupCloseBus {
  SetActive(type: PopupType, active: boolean): void {
    const close = closeButtonOf(type);
    if (close) close.cloneBtn.node.active = active;
  }
}

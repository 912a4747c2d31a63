import { Component } from '../../engine';
import { objectMgr } from '../../framework';
import { APopupView, IPopUpBus, IToastBus, type PopupType } from '../../toolkit';

/** Tells the player why the platform has refused a request. */
export function showRefusal(message?: string): void {
  objectMgr.Single(IToastBus).Show(message || '网络异常，请稍后再试');
}

/** The windows whose offers the server has refused, with the server's messages. */
const refused = new Map<PopupType, string>();

/** Must be called before the offer for a window is requested. */
export function forgetRefusal(window: PopupType): void {
  refused.delete(window);
}

/** Closes a window that has nothing to offer. If it is still in the queue, it closes as soon as it opens. */
export function closeWithoutOffer(window: PopupType, message = ''): void {
  refused.set(window, message);
}

/** Closes its pop-up if the server has refused the offer, and shows the server's message. */
export class CloseIfRefused extends Component {
  update(): void {
    const window = this.node.closest(APopupView)?.getType();
    const message = window && refused.get(window);
    if (message === undefined) return;
    refused.delete(window!);
    objectMgr.Single(IPopUpBus).SetActive(window!, false);
    if (message) objectMgr.Single(IToastBus).Show(message);
  }
}

import type { Class } from '../engine';
import { type IProto, objectMgr, send } from '../framework';
import { IPopUpBus, type IPopUpView, type PopupType } from './interfaces';

/** Windows that are open or queued. */
const pending = new WeakSet<IPopUpView>();

/** Queues a window unless it is open or queued already, and returns whether it has done so. */
export function openOnce(type: PopupType, onClosed?: () => void): boolean {
  const popUps = objectMgr.Single(IPopUpBus);
  const window = popUps.GetPopup(type);
  if (window && pending.has(window)) return false;
  popUps.SetActive(type, true);
  if (window) {
    pending.add(window);
    window.onClose.Once(() => {
      pending.delete(window);
      onClosed?.();
    });
  }
  return true;
}

/** Opens a window and requests its content from the server. */
export function openAndRequest(type: PopupType, request: Class<IProto>): void {
  if (openOnce(type)) send(request);
}

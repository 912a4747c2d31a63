import { objectMgr } from '../framework';
import { IPopUpBus, type IPopUpView, type PopupType } from './interfaces';

/** Windows opened or queued by `openOnce` that have not been closed yet. */
const pending = new WeakSet<IPopUpView>();

/** Whether `openOnce` has opened or queued this window, and it has not been closed yet. */
export function isPending(type: PopupType): boolean {
  const window = objectMgr.Single(IPopUpBus).GetPopup(type);
  return !!window && pending.has(window);
}

/** Opens or queues a window. Does nothing and returns `false` if the window is already open or queued. */
export function openOnce(type: PopupType, onClosed?: () => void): boolean {
  if (isPending(type)) return false;
  const popUps = objectMgr.Single(IPopUpBus);
  const window = popUps.GetPopup(type);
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

import { objectMgr } from '../framework';
import { IPopUpBus, type IPopUpView, type PopupType } from './interfaces';

/** Windows opened or queued by `openOnce` that have not been closed yet. */
const pending = new WeakSet<IPopUpView>();

/** Opens or queues a window. Does nothing and returns `false` if the window is already open or queued. */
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

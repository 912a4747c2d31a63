import type { Class } from '../engine';
import { type IProto, objectMgr, send } from '../framework';
import { IPopUpBus, type IPopUpView, type PopupType } from './interfaces';

/** Windows that are open, or wait for others to close. */
const asked = new WeakSet<IPopUpView>();

/** Opens a window in its turn. Asked for again before it has closed, it would open twice: then the answer is false. */
export function openOnce(type: PopupType, onClosed?: () => void): boolean {
  const popUps = objectMgr.Single(IPopUpBus);
  const window = popUps.GetPopup(type);
  if (window && asked.has(window)) return false;
  popUps.SetActive(type, true);
  if (window) {
    asked.add(window);
    window.onClose.Once(() => {
      asked.delete(window);
      onClosed?.();
    });
  }
  return true;
}

/** Opens a window and asks the server what is in it. */
export function openAndAsk(type: PopupType, request: Class<IProto>): void {
  if (openOnce(type)) send(request);
}

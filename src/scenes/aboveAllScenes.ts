import { CanvasRoot, part, prefab } from '../engine';
import { NotDestroyOnLoad } from '../toolkit';
import { dialog } from './dialog';
import { toasts } from './toasts';
import { waitingNotice } from './waitingNotice';

/** Outlives the scenes and lies above them: what any feature may need at any time. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  children: [waitingNotice, dialog, toasts],
});

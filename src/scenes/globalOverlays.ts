import { CanvasRoot, part, prefab } from '../engine';
import { NotDestroyOnLoad } from '../toolkit';
import { dialog } from './dialog';
import { loadingOverlay } from './loadingOverlay';
import { toasts } from './toasts';

/** Outlives the scenes and lies above them: what any feature may need at any time. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  children: [loadingOverlay, dialog, toasts],
});

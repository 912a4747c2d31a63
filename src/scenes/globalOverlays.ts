import { CanvasRoot, part, prefab } from '../engine';
import { NotDestroyOnLoad } from '../toolkit';
import { dialog } from './dialog';
import { loadingOverlay } from './loadingOverlay';
import { toasts } from './toasts';

/** Overlays that every module may use. They persist across scenes and are drawn above them. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  children: [loadingOverlay, dialog, toasts],
});

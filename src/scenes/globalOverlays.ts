import { CanvasRoot, part, prefab } from '../engine';
import { NotDestroyOnLoad } from '../toolkit';
import { dialog } from './dialog';
import { loadingOverlay } from './loadingOverlay';
import { toasts } from './toasts';

/** Overlays for all modules. They stay when the scene changes, and cover every scene. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  children: [loadingOverlay, dialog, toasts],
});

import type { Rect } from './matrix';

/** The visible part of the world in design units, and the part of it that no notch or bar covers. */
export const display: { visible: Rect; safe: Rect } = {
  visible: { x: 0, y: 0, width: 1080, height: 1920 },
  safe: { x: 0, y: 0, width: 1080, height: 1920 },
};

export type System = 'android' | 'browser' | 'macos' | 'other';

/** What the game runs on: `browser` is one on a desktop, `native` means inside the host application. */
export const device: { os: System; native: boolean } = { os: systemOf(globalThis.navigator), native: false };

function systemOf(navigator?: Navigator): System {
  const agent = navigator?.userAgent ?? '';
  if (/Android/.test(agent)) return 'android';
  return /iPhone|iPad|Mobile/.test(agent) ? 'other' : 'browser';
}

export type System = 'android' | 'browser' | 'macos' | 'other';

/** What the game runs on: `browser` is one on a desktop, `native` means inside the host application. */
export const device: { os: System; native: boolean } = { os: systemOf(globalThis.navigator), native: false };

function systemOf(navigator?: Navigator): System {
  const agent = navigator?.userAgent ?? '';
  if (/Android/.test(agent)) return 'android';
  return /iPhone|iPad|Mobile/.test(agent) ? 'other' : 'browser';
}

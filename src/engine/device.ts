export type System = 'android' | 'browser' | 'macos' | 'other';

/** The platform. `browser` is a desktop browser; `native` means inside the host application. */
export const device: { os: System; native: boolean } = { os: systemOf(globalThis.navigator), native: false };

function systemOf(navigator?: Navigator): System {
  const agent = navigator?.userAgent ?? '';
  if (/Android/.test(agent)) return 'android';
  return /iPhone|iPad|Mobile/.test(agent) ? 'other' : 'browser';
}

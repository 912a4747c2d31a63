export type System = 'android' | 'browser' | 'macos' | 'other';

/** The platform. `os` is "browser" in a desktop browser. `native` is true inside the Android application. */
export const device: { os: System; native: boolean } = { os: systemOf(globalThis.navigator), native: false };

function systemOf(navigator?: Navigator): System {
  const agent = navigator?.userAgent ?? '';
  if (/Android/.test(agent)) return 'android';
  return /iPhone|iPad|Mobile/.test(agent) ? 'other' : 'browser';
}

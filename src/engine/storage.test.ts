/*
 * Runs the store against a map that replaces `localStorage` and outlives each module reset.
 */
import { expect, test, vi } from 'vitest';

/** Returns the storage as the game sees it after a reload of the page. */
async function reload() {
  // The fresh module starts with an empty memory map, so its reads must reach `localStorage`.
  vi.resetModules();
  return (await import('./storage')).store;
}

test('stored strings survive a reload, and removed strings do not return', async () => {
  const data = new Map<string, string>();
  // Without a `document`, the store would not touch `localStorage`.
  vi.stubGlobal('document', {});
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => data.get(key) ?? null,
    setItem: (key: string, value: string) => data.set(key, value),
    removeItem: (key: string) => data.delete(key),
  });
  (await reload()).set('userId', '7');
  const store = await reload();
  expect(store.get('userId')).toBe('7');
  store.remove('userId');
  expect([store.get('userId'), (await reload()).get('userId')]).toEqual([null, null]);
  vi.unstubAllGlobals();
});

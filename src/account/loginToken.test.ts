/*
 * Checks how the login token moves between memory and the store while IndexedDB is slow, ready or
 * broken. The module keeps its token and key in one shared object, so it is imported afresh for
 * each test. The test itself decides when the fake database opens, by calling its onsuccess
 * handler.
 */
import { beforeEach, expect, test, vi } from 'vitest';

let loginToken: typeof import('./loginToken').loginToken;
let store: typeof import('../engine').store;

beforeEach(async () => {
  vi.resetModules();
  ({ loginToken } = await import('./loginToken'));
  ({ store } = await import('../engine'));
  // Only these two timers are faked, so that a long wait can be skipped while microtasks and
  // setImmediate run as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.spyOn(console, 'warn').mockReturnValue();
});

/** Installs a fake IndexedDB that opens only when the test calls `opening.onsuccess`. */
function slowDatabase() {
  const request = <T>(result: T) => {
    const pending: { result: T; onsuccess?: () => void } = { result };
    // The caller sets onsuccess after it has received the request, so the answer must come a
    // microtask later.
    queueMicrotask(() => pending.onsuccess?.());
    return pending;
  };
  const keys = { get: () => request(undefined), put: () => request('token') };
  const database = { transaction: () => ({ objectStore: () => keys }), close() {} };
  const opening: { result: typeof database; onsuccess?: () => void } = { result: database };
  vi.stubGlobal('indexedDB', { open: () => opening });
  return { opening };
}

test('the login token is stored as soon as a slow IndexedDB responds', async () => {
  const { opening } = slowDatabase();
  store.set('token', 'aes-gcm:old');
  const loaded = loginToken.load();
  await expect.poll(() => opening.onsuccess).toBeDefined();
  // Ends the time limit in load(), which then resolves although the database has not opened.
  await vi.advanceTimersByTimeAsync(5000);
  await loaded;
  loginToken.set('new');
  expect([loginToken.get(), store.get('token')]).toEqual(['new', null]);
  // The save started by set() is still waiting for the key, and this lets it finish.
  opening.onsuccess?.();
  await expect.poll(() => store.get('token')).toMatch(/^aes-gcm:/);
  expect(loginToken.get()).toBe('new');

  const encrypt = vi.spyOn(crypto.subtle, 'encrypt');
  loginToken.set('late');
  loginToken.clear(); // the player logs out before the token is encrypted
  await expect.poll(() => encrypt.mock.settledResults[0]?.type).toBe('fulfilled');
  // Gives save() time to compare the token after the encryption. The memory no longer holds
  // 'late', so nothing may be stored.
  await new Promise(setImmediate);
  expect(store.get('token')).toBeNull();
});

test('a login token that an earlier version has stored without encryption stays valid', async () => {
  const { opening } = slowDatabase();
  store.set('token', 'plain');
  const loaded = loginToken.load();
  await vi.waitFor(() => expect(opening.onsuccess).toBeDefined());
  opening.onsuccess?.();
  await loaded;
  expect(loginToken.get()).toBe('plain');
  await vi.waitFor(() => expect(store.get('token')).toMatch(/^aes-gcm:/));
});

test('a new login token is stored even if IndexedDB has failed when the game started', async () => {
  // An object without open() makes the request for the key fail. The failed promise is dropped, so
  // set() can ask again.
  vi.stubGlobal('indexedDB', {});
  await loginToken.load();
  const { opening } = slowDatabase();
  loginToken.set('new');
  await vi.waitFor(() => expect(opening.onsuccess).toBeDefined());
  opening.onsuccess?.();
  await vi.waitFor(() => expect(store.get('token')).toMatch(/^aes-gcm:/));
});

import { expect, test, vi } from 'vitest';
import { store } from '../engine';
import { loginToken } from './loginToken';

/** Installs a fake IndexedDB that opens only when the test calls `opening.onsuccess`. */
function slowDatabase() {
  const request = <T>(result: T) => {
    const pending: { result: T; onsuccess?: () => void } = { result };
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
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.spyOn(console, 'warn').mockReturnValue();
  const { opening } = slowDatabase();
  store.set('token', 'aes-gcm:old');
  const loaded = loginToken.load();
  await vi.waitFor(() => expect(opening.onsuccess).toBeDefined());
  await vi.advanceTimersByTimeAsync(5000);
  await loaded;
  loginToken.set('new');
  expect([loginToken.get(), store.get('token')]).toEqual(['new', null]);
  opening.onsuccess?.();
  await vi.waitFor(() => expect(store.get('token')).toMatch(/^aes-gcm:/));
  expect(loginToken.get()).toBe('new');
});

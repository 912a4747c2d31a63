// Unused: stores a message from the server, and replays it later for debugging.

import { store } from '../../engine';

/** Returns the message that is stored under `key`. If there is none, stores and returns `message`. */
export function GetTestData<T>(key: string, message: T): T {
  const stored = store.get(key);
  if (stored !== null) return JSON.parse(stored);
  store.set(key, JSON.stringify(message));
  return message;
}

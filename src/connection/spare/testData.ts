// Unused: stores a message from the server, so that a developer can play the same round again.

import { store } from '../../engine';

/** Stores the message of the first call with a key. Every later call returns the stored message. */
export function GetTestData<T>(key: string, message: T): T {
  const stored = store.get(key);
  if (stored !== null) return JSON.parse(stored);
  store.set(key, JSON.stringify(message));
  return message;
}

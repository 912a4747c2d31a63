// Spare: stores a message, so that a developer can repeat the same round.

import { store } from '../../engine';

/** Stores the first message of a key and returns it in place of all later ones. */
export function GetTestData<T>(key: string, message: T): T {
  const stored = store.get(key);
  if (stored !== null) return JSON.parse(stored);
  store.set(key, JSON.stringify(message));
  return message;
}

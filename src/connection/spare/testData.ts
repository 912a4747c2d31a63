// Spare: a message kept to play a round again.

import { store } from '../../engine';

/** Keeps the first message under a key and gives it back in place of all later ones. */
export function GetTestData<T>(key: string, message: T): T {
  const kept = store.get(key);
  if (kept !== null) return JSON.parse(kept);
  store.set(key, JSON.stringify(message));
  return message;
}

import { store } from '../../engine';
import { storage } from './storage';

/** If the game fails to start this many times after an update, it no longer uses the update. */
const MAX_ATTEMPTS = 3;
const keyOf = (folder: string) => `HotUpdateTries ${folder}`;

/** Counts how many times each downloaded update has been started without reaching its first scene. */
export const startAttempts = {
  areExhausted: (folder: string) => Number(store.get(keyOf(folder))) >= MAX_ATTEMPTS,

  count(folder: string): void {
    store.set(keyOf(folder), `${Number(store.get(keyOf(folder))) + 1}`);
  },

  /** Called when the running game has reached its first scene. */
  reset(): void {
    if (storage.running) store.remove(keyOf(storage.running));
  },
};

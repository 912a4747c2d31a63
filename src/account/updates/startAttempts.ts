import { store } from '../../engine';
import { storage } from './storage';

/** An update that fails to reach its first scene this many times is never started again. */
const MAX_ATTEMPTS = 3;
const keyOf = (folder: string) => `HotUpdateTries ${folder}`;

/** Counts how often each downloaded update has been started without success. */
export const startAttempts = {
  areExhausted: (folder: string) => Number(store.get(keyOf(folder))) >= MAX_ATTEMPTS,

  count(folder: string): void {
    store.set(keyOf(folder), `${Number(store.get(keyOf(folder))) + 1}`);
  },

  /** Call this once the running game has reached its first scene. */
  reset(): void {
    if (storage.running) store.remove(keyOf(storage.running));
  },
};

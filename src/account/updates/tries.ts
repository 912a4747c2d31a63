import { store } from '../../engine';
import { storage } from './storage';

/** How often a download that has failed is tried again. */
export const DOWNLOAD_RETRIES = 10;

/** An update that has been started so often without showing its first scene is given up for good. */
const TRIES = 3;
const triesOf = (folder: string) => `HotUpdateTries ${folder}`;

export const tries = {
  areOver: (folder: string) => Number(store.get(triesOf(folder))) >= TRIES,

  count(folder: string): void {
    store.set(triesOf(folder), `${Number(store.get(triesOf(folder))) + 1}`);
  },

  /** The game that runs shows its first scene. */
  succeed(): void {
    if (storage.running) store.remove(triesOf(storage.running));
  },
};

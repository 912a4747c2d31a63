import { device, store } from '../../engine';

/** Each update has a folder in the browser's cache, from which the service worker (updates.js) serves it. */
export const storage = {
  path: 'myapp-remote-asset/',
  /** Folder of the running game, if that is an update. */
  running: /myapp-remote-asset\/[^/]+\//.exec(globalThis.location?.pathname ?? '')?.[0],

  get isSupported(): boolean {
    return device.native && globalThis.navigator?.serviceWorker !== undefined;
  },

  /** Folders of downloaded updates, which take precedence over the installed game. */
  get searchPaths(): string[] {
    try {
      return [...JSON.parse(store.get('HotUpdateSearchPaths') ?? '[]')];
    } catch {
      return []; // with invalid data, the installed game starts
    }
  },
  set searchPaths(paths: string[]) {
    store.set('HotUpdateSearchPaths', JSON.stringify(paths));
  },

  /** Deletes older updates; returns the cache of a folder and the URL from which its files are served. */
  async open(folder: string): Promise<{ cache: Cache; address: string }> {
    const { serviceWorker } = navigator;
    if (!serviceWorker.controller) await serviceWorker.register('updates.js');
    const { scope } = await serviceWorker.ready;
    for (const old of await caches.keys()) {
      if (old.startsWith(storage.path) && old !== folder && old !== storage.running) await caches.delete(old);
    }
    return { cache: await caches.open(folder), address: scope + folder };
  },
};

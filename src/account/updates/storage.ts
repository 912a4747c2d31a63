import { device, store } from '../../engine';

/** An update runs from a folder that only the browser's cache holds; updates.js delivers what lies there. */
export const storage = {
  path: 'myapp-remote-asset/',
  /** The folder of this very game, if it is an update. */
  running: /myapp-remote-asset\/[^/]+\//.exec(globalThis.location?.pathname ?? '')?.[0],

  get isSupported(): boolean {
    return device.native && globalThis.navigator?.serviceWorker !== undefined;
  },

  /** Where the game is looked for before the installed one. */
  get searchPaths(): string[] {
    try {
      return [...JSON.parse(store.get('HotUpdateSearchPaths') ?? '[]')];
    } catch {
      return []; // whatever was stored, the installed game starts
    }
  },
  set searchPaths(paths: string[]) {
    store.set('HotUpdateSearchPaths', JSON.stringify(paths));
  },

  /** The cache of a folder and the address under which its files are delivered. */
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

import { device, inTime, store } from '../../engine';

/** The browser's storage is full or does not respond. Downloading the update again would not help. */
export class StorageError extends Error {
  override readonly name = 'StorageError';
}

function responding<T>(request: Promise<T>): Promise<T> {
  return inTime(request).catch(error => {
    throw new StorageError(String(error));
  });
}

/** The files of one update in the browser's cache, each with its checksum. */
export class UpdateFolder {
  constructor(
    private readonly cache: Cache,
    private readonly address: string,
  ) {}

  async contains(file: string, sha256: string): Promise<boolean> {
    const kept = await responding(this.cache.match(this.address + file));
    return kept?.headers.get('ETag') === sha256;
  }

  async write(file: string, content: BufferSource, type: string, sha256: string): Promise<void> {
    const headers = { 'Content-Type': type, ETag: sha256 };
    await responding(this.cache.put(this.address + file, new Response(content, { headers })));
  }

  /** Fails if there is no space for so many bytes. Otherwise the player would pay for a useless download. */
  async reserve(bytes: number): Promise<void> {
    await this.write('reserved', new Uint8Array(bytes), '', '');
    await responding(this.cache.delete(`${this.address}reserved`));
  }
}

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

  /** Opens the folder of an update and deletes older updates. */
  open: (folder: string): Promise<UpdateFolder> => responding(openFolder(folder)),
};

async function openFolder(folder: string): Promise<UpdateFolder> {
  const { serviceWorker } = navigator;
  if (!serviceWorker.controller) await serviceWorker.register('updates.js');
  const { scope } = await serviceWorker.ready;
  for (const old of await caches.keys()) {
    if (old.startsWith(storage.path) && old !== folder && old !== storage.running) await caches.delete(old);
  }
  return new UpdateFolder(await caches.open(folder), scope + folder);
}

import { device, inTime, store } from '../../engine';

/** Thrown if the browser's storage is full or does not respond. Retrying the download would not help. */
export class StorageError extends Error {
  override readonly name = 'StorageError';
}

function responding<T>(request: Promise<T>): Promise<T> {
  return inTime(request).catch(error => {
    throw new StorageError(String(error));
  });
}

/** The folder of an update in the browser's cache. Each file is stored with its checksum. */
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

  /** Fails if the browser has no space for this many bytes. */
  async reserve(bytes: number): Promise<void> {
    await this.write('reserved', new Uint8Array(bytes), '', '');
    await responding(this.cache.delete(`${this.address}reserved`));
  }
}

/** Stores each update in its own folder of the browser's cache. The service worker then serves the files. */
export const storage = {
  path: 'myapp-remote-asset/',
  /** The folder of the update that the player is using, if any. */
  running: /myapp-remote-asset\/[^/]+\//.exec(globalThis.location?.pathname ?? '')?.[0],

  get isSupported(): boolean {
    return device.native && globalThis.navigator?.serviceWorker !== undefined;
  },

  /** The folders of all updates that have been installed, newest first. */
  get searchPaths(): string[] {
    try {
      return [...JSON.parse(store.get('HotUpdateSearchPaths') ?? '[]')];
    } catch {
      return []; // if the data is invalid, the game starts without the stored updates
    }
  },
  set searchPaths(paths: string[]) {
    store.set('HotUpdateSearchPaths', JSON.stringify(paths));
  },

  /** Opens the folder of an update and deletes older updates. */
  open: (folder: string): Promise<UpdateFolder> => responding(openFolder(folder)),
};

async function openFolder(folder: string): Promise<UpdateFolder> {
  // If each restart lost the list of updates, the game would install the same update again and again.
  if (!store.isPersistent) throw new Error('the list of updates cannot be stored');
  const { serviceWorker } = navigator;
  if (!serviceWorker.controller) await serviceWorker.register('updates.js');
  const { scope } = await serviceWorker.ready;
  for (const old of await caches.keys()) {
    if (old.startsWith(storage.path) && old !== folder && old !== storage.running) await caches.delete(old);
  }
  return new UpdateFolder(await caches.open(folder), scope + folder);
}

import { assets, device, store } from '../../engine';
import type { Manifest } from './download';
import { compareVersions } from './rules';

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

const versionIn = (folder: string) => folder.split('/')[1]!;

/** The game that runs, whatever its own manifest says. */
export const versionOf = ({ version }: Manifest) => (storage.running ? versionIn(storage.running) : version);

/** Leaves for the latest update that starts, unless this game is as new. Tells whether it does. */
export async function openUpdate(): Promise<boolean> {
  const folder = storage.searchPaths.find(path => !tries.areOver(path));
  if (!folder || !navigator.serviceWorker?.controller || !(await caches.has(folder))) return false;
  const installed = versionOf(await assets.load<Manifest>('hotupdate/project_base'));
  if (compareVersions(installed, versionIn(folder)) >= 0) return false;
  const { scope } = await navigator.serviceWorker.ready;
  tries.count(folder);
  location.replace(`${scope}${folder}index.html${location.search}`);
  return true;
}

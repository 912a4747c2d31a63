import { assets } from '../../engine';
import type { Manifest } from './download';
import { storage } from './storage';
import { tries } from './tries';
import { compareVersions } from './version';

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

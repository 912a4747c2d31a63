import { assets, inTime } from '../../engine';
import type { Manifest } from './download';
import { startAttempts } from './startAttempts';
import { storage } from './storage';
import { compareVersions } from './version';

const versionIn = (folder: string) => folder.split('/')[1]!;

/** Returns the version of the running game. For a downloaded update, this is the name of its folder. */
export const versionOf = ({ version }: Manifest) => (storage.running ? versionIn(storage.running) : version);

/** If a downloaded update is newer than the running game, redirects to the update and returns `true`. */
export async function openUpdate(): Promise<boolean> {
  const folder = storage.searchPaths.find(path => !startAttempts.areExhausted(path));
  if (!folder || !navigator.serviceWorker?.controller) return false;
  try {
    if (!(await inTime(caches.has(folder)))) return false;
    const installed = versionOf(await assets.load<Manifest>('hotupdate/project_base'));
    if (compareVersions(installed, versionIn(folder)) >= 0) return false;
    const { scope } = await inTime(navigator.serviceWorker.ready);
    startAttempts.count(folder);
    location.replace(`${scope}${folder}index.html${location.search}`);
    return true;
  } catch (error) {
    console.warn('the update cannot be opened:', error);
    return false;
  }
}

import { createPrivateKey } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve, sep } from 'node:path';
import { channels, version } from '../release.json';
import { createKey, createUpdates } from './updates';

/**
 * Puts beside a built game what phones with an older one ask for, so that any host of files can update them.
 * Gives the key for their settings.
 */
export function release(keyFile: string, folder = 'dist/client', newest = version): string {
  const updates = createUpdates(readKey(keyFile), folder);
  for (const channel of channels) {
    const home = join(folder, 'update', channel);
    mkdirSync(home, { recursive: true });
    writeFileSync(join(home, 'project.json'), updates.manifest(newest));
    writeFileSync(join(home, 'project.json.sig'), updates.signature(newest));
  }
  return updates.key;
}

/** Made when it is first asked for. Who has it can put any game on the players' phones. */
function readKey(file: string) {
  if (resolve(file).startsWith(resolve() + sep))
    throw new Error('the key has to lie outside of this folder, or it gets published one day');
  if (!existsSync(file))
    writeFileSync(file, createKey().export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
  return createPrivateKey(readFileSync(file));
}

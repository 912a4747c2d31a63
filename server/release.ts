import { createPrivateKey, type KeyObject } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve, sep } from 'node:path';
import { channels, version } from '../release.json';
import { createKey, createUpdates } from './updates';

/**
 * Writes signed update manifests into the folder of a built game. Any static web host can then offer the game
 * as an update. Returns the public key. Apps only accept the update if their settings contain this key.
 */
export function release(keyFile: string, folder = 'dist/client', newest = version): string {
  if (!/^\d+(\.\d+){3,}$/.test(newest))
    throw new Error(
      `phones ignore the version "${newest}" in release.json. It needs four numbers, such as 1.2.4.0`,
    );
  const updates = createUpdates(readKey(keyFile), folder);
  const manifest = updates.manifest(newest);
  const signature = updates.signature(newest);
  for (const channel of channels) {
    const target = join(folder, 'update', channel);
    mkdirSync(target, { recursive: true });
    writeFileSync(join(target, 'project.json'), manifest);
    writeFileSync(join(target, 'project.json.sig'), signature);
  }
  return updates.key;
}

/**
 * Reads the private key, and creates the key file if it does not exist. The key must stay secret: phones
 * install every update that is signed with this key.
 */
function readKey(file: string) {
  if (resolve(file).startsWith(resolve() + sep))
    throw new Error('Store the key outside the project folder, so that it is never published with it');
  if (!existsSync(file))
    writeFileSync(file, createKey().export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
  const key = parseKey(readFileSync(file));
  if (key?.asymmetricKeyDetails?.namedCurve !== 'prime256v1')
    throw new Error(`${file} contains no key for updates. Name a new file to create one`);
  return key;
}

function parseKey(content: Buffer): KeyObject | undefined {
  try {
    return createPrivateKey(content);
  } catch {
    return undefined;
  }
}

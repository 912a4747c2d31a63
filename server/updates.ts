import { createHash, createPublicKey, generateKeyPairSync, type KeyObject, sign } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join, sep } from 'node:path';

export const createKey = () => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;

/** Creates signed manifests that offer a built game as an update to installed phones. */
export function createUpdates(privateKey: KeyObject, folder?: string) {
  let files: object | undefined;
  const manifest = (version: string) => {
    files ??= folder ? checksums(folder) : {};
    return JSON.stringify({ version, packageUrl: './', searchPaths: [], files });
  };
  return {
    /** The public key, with which phones verify the signature. */
    key: createPublicKey(privateKey).export({ type: 'spki', format: 'der' }).toString('base64'),
    manifest,
    /** In the format of the Web Crypto API. */
    signature: (version: string) =>
      sign('sha256', Buffer.from(manifest(version)), {
        key: privateKey,
        dsaEncoding: 'ieee-p1363',
      }).toString('base64'),
  };
}

/** Files that don't belong to a version: compressed copies, the host's settings, and the update manifests. */
const excluded = /\.(gz|br)$|^settings\.json$|^update\//;

function checksums(folder: string) {
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(name => statSync(join(folder, name)).isFile())
    .map(name => name.replaceAll(sep, '/'))
    .filter(name => !excluded.test(name))
    .sort();
  return Object.fromEntries(
    names.map(name => {
      const content = readFileSync(join(folder, name));
      const sha256 = createHash('sha256').update(content).digest('hex');
      return [name, { size: content.length, sha256 }];
    }),
  );
}

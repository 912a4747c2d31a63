import { createHash, createPublicKey, generateKeyPairSync, type KeyObject, sign } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join, sep } from 'node:path';

export const createKey = () => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;

/** Creates signed manifests for updates. Phones refuse an update without a signed manifest. */
export function createUpdates(privateKey: KeyObject, folder?: string) {
  // Reads the files each time, since the game may be rebuilt while the server runs.
  const manifest = (version: string) =>
    JSON.stringify({ version, packageUrl: './', searchPaths: [], files: folder ? checksums(folder) : {} });
  return {
    /** The public key that phones need to verify the signature. */
    key: createPublicKey(privateKey).export({ type: 'spki', format: 'der' }).toString('base64'),
    manifest,
    /** The signature of the manifest, in the format that the Web Crypto API expects. */
    signature: (version: string) =>
      sign('sha256', Buffer.from(manifest(version)), {
        key: privateKey,
        dsaEncoding: 'ieee-p1363',
      }).toString('base64'),
  };
}

/** Matches files that are not part of an update: compressed copies, settings and update manifests. */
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

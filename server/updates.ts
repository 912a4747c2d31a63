import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join, sep } from 'node:path';
import { version } from '../release.json';
import type { Core } from './core';

/** Offers the built game as an update, signed with a key that lives as long as the process. */
export function createUpdates(core: Core, folder?: string) {
  const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  let files: object | undefined;
  const manifest = (origin: string) => {
    files ??= folder ? checksums(folder) : {};
    return JSON.stringify({
      version: core.version ?? version,
      packageUrl: `${origin}/`,
      searchPaths: [],
      files,
    });
  };
  return {
    key: publicKey.export({ type: 'spki', format: 'der' }).toString('base64'),
    manifest,
    /** In the form that a browser verifies. */
    signature: (origin: string) =>
      sign('sha256', Buffer.from(manifest(origin)), { key: privateKey, dsaEncoding: 'ieee-p1363' }).toString(
        'base64',
      ),
  };
}

function checksums(folder: string) {
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(name => !/\.(gz|br)$/.test(name) && statSync(join(folder, name)).isFile())
    .sort();
  return Object.fromEntries(
    names.map(name => {
      const content = readFileSync(join(folder, name));
      const sha256 = createHash('sha256').update(content).digest('hex');
      return [name.replaceAll(sep, '/'), { size: content.length, sha256 }];
    }),
  );
}

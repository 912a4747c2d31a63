import { generateKeyPairSync } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { release } from './release';

test.each([
  ['a version that phones ignore', join(tmpdir(), 'release.pem'), '1.3.0', 'four numbers'],
  ['a key inside the project folder', 'release.pem', '1.3.0.0', 'outside the project'],
])('the release command rejects %s', (_, keyFile, version, message) => {
  expect(() => release(keyFile, 'none', version)).toThrow(message);
});

test.each([
  ['text instead of a key', 'text'],
  [
    'a key for another purpose',
    generateKeyPairSync('ed25519').privateKey.export({ type: 'pkcs8', format: 'pem' }),
  ],
])('the release command rejects a key file that contains %s', (_, content) => {
  const folder = mkdtempSync(join(tmpdir(), 'release-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const keyFile = join(folder, 'release.pem');
  writeFileSync(keyFile, content);
  expect(() => release(keyFile, folder, '1.3.0.0')).toThrow(`${keyFile} contains no key for updates`);
});

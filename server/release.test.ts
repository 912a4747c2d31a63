/*
 * Runs the release command against temporary folders, both as a function and as a separate
 * process. The tests cover refused versions and key files, the exit code, and the files that a
 * successful release leaves behind.
 */
import { spawnSync } from 'node:child_process';
import { generateKeyPairSync } from 'node:crypto';
import { mkdtempSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { channels } from '../release.json';
import { release } from './release';

// The version is checked before the key file, so the first two rows never touch the key. The third
// needs a valid version to get as far as the check of the folder.
test.each([
  ['a version that phones ignore', join(tmpdir(), 'release.pem'), '1.3.0', 'four numbers'],
  ['a version with a suffix', join(tmpdir(), 'release.pem'), '1.3.0.0-beta', 'four numbers'],
  ['a key inside the project folder', 'release.pem', '1.3.0.0', 'outside the project'],
])('the release command rejects %s', (_, keyFile, version, message) => {
  expect(() => release(keyFile, 'none', version)).toThrow(message);
});

test('a failed release ends with an error code, so that scripts do not publish the build', () => {
  // Only a separate process shows the exit code. The relative key path resolves to the working
  // directory, which counts as the project folder.
  const { status, stderr } = spawnSync(process.execPath, ['tools/release.mjs', 'release.pem'], {
    encoding: 'utf8',
  });
  expect([status, stderr]).toEqual([1, expect.stringContaining('outside the project')]);
});

function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'release-'));
  // Registers with the running test, so this function must be called inside one.
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test('the release command creates a private key and offers the update on all channels', () => {
  const folder = temporaryFolder();
  const keyFile = join(folder, 'release.pem');
  release(keyFile, folder, '1.3.0.0');
  expect(statSync(keyFile).mode & 0o77).toBe(0); // other users cannot read the key
  // Sorts a copy, because `channels` is shared with the release code.
  expect(readdirSync(join(folder, 'update')).sort()).toEqual([...channels].sort());
});

test.each([
  ['text instead of a key', 'text'],
  [
    'a key for another purpose',
    generateKeyPairSync('ed25519').privateKey.export({ type: 'pkcs8', format: 'pem' }),
  ],
])('the release command rejects a key file that contains %s', (_, content) => {
  // Plain text fails to parse, while the Ed25519 key parses but has the wrong curve. Both end in
  // the same message.
  const folder = temporaryFolder();
  const keyFile = join(folder, 'release.pem');
  writeFileSync(keyFile, content);
  expect(() => release(keyFile, folder, '1.3.0.0')).toThrow(`${keyFile} contains no key for updates`);
});

import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { release } from './release';

test.each([
  ['a version that phones ignore', join(tmpdir(), 'release.pem'), '1.3.0', 'four numbers'],
  ['a key that would be published', 'release.pem', '1.3.0.0', 'outside the project'],
])('refuses %s', (_, keyFile, version, message) => {
  expect(() => release(keyFile, 'none', version)).toThrow(message);
});

import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { release } from './release';

test.each([
  ['a version that phones ignore', join(tmpdir(), 'release.pem'), '1.3.0', 'four numbers'],
  ['a key inside the project folder', 'release.pem', '1.3.0.0', 'outside the project'],
])('a release with %s is refused', (_, keyFile, version, message) => {
  expect(() => release(keyFile, 'none', version)).toThrow(message);
});

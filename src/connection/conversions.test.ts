/*
 * Checks that `ToBytes` and `ToStr` reverse each other, and that both tolerate damaged text.
 */
import { expect, test } from 'vitest';
import { hex } from '../../tests/bytes';
import { ToBytes, ToStr } from './conversions';

const bytes = (code: string) => new Uint8Array(Buffer.from(code, 'hex'));

test.each([
  ['', ''],
  ['aé斗', '61c3a9e69697'],
  ['😀!', 'f09f988021'],
  ['\udc01', 'edb081'],
])('the string %j is encoded as the bytes "%s"', (text, code) => {
  expect(hex(ToBytes(text))).toBe(code);
  expect(ToStr(bytes(code))).toBe(text);
});

test('truncated characters and invalid bytes do not affect the rest of a string', () => {
  expect(hex(ToBytes('\ud83dA\ud83d'))).toBe('41');
  // Missing bytes count as zero bits: `e6` announces two more bytes, so its low four bits give 6
  // << 12 = 0x6000.
  const decoded = { '8041': 'A', c3: 'À', f8f041f0: 'A', e6: '\u6000', f4908080: '' };
  for (const [code, text] of Object.entries(decoded)) expect(ToStr(bytes(code)), code).toBe(text);
  expect(ToStr(undefined)).toBeUndefined();
});

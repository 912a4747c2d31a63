import { AutoBind } from '../framework';
import { IMoneyBus } from './interfaces';

// Messages contain strings as UTF-8 bytes. A truncated string may end with an incomplete character, which
// TextEncoder and TextDecoder would replace with U+FFFD.

/** Encodes a string as UTF-8. Skips the first half of a surrogate pair if the second half is missing. */
export function ToBytes(text: string): Uint8Array {
  const bytes: number[] = [];
  for (const character of text) {
    const code = character.codePointAt(0)!;
    const rest = (shift: number) => 0x80 | ((code >> shift) & 0x3f);
    if (code >= 0xd800 && code < 0xdc00) continue;
    if (code < 0x80) bytes.push(code);
    else if (code < 0x800) bytes.push(0xc0 | (code >> 6), rest(0));
    else if (code < 0x10000) bytes.push(0xe0 | (code >> 12), rest(6), rest(0));
    else bytes.push(0xf0 | (code >> 18), rest(12), rest(6), rest(0));
  }
  return Uint8Array.from(bytes);
}

/** Decodes UTF-8. Skips invalid bytes, and fills the missing bits of an incomplete character with zeros. */
export function ToStr(bytes: Uint8Array): string;
export function ToStr(bytes: Uint8Array | undefined): string | undefined;
export function ToStr(bytes: Uint8Array | undefined): string | undefined {
  if (!bytes) return undefined;
  let text = '';
  for (let at = 0; at < bytes.length; at++) {
    const lead = bytes[at]!;
    const more = lead < 0xc0 || lead > 0xf7 ? 0 : lead < 0xe0 ? 1 : lead < 0xf0 ? 2 : 3;
    let code = more ? lead & (0x3f >> more) : lead;
    for (let i = 1; i <= more; i++) code = (code << 6) | ((bytes[at + i] ?? 0) & 0x3f);
    const stray = more === 0 ? code > 0x7f : more === 3 && (code < 0x10000 || code > 0x10ffff);
    if (stray) continue;
    text += String.fromCodePoint(code);
    at += more;
  }
  return text;
}

@AutoBind(IMoneyBus)
export class MoneyBus implements IMoneyBus {
  ToView(money: number): number {
    return Math.round(money) / 100;
  }
}

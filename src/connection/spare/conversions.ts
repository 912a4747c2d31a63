// Unused: converts numeric strings to numbers, and reads the fields of a message by name.

import { ToStr } from '../conversions';

/** Returns 0 for a blank string, and `NaN` for text that is not a number. */
export function ToNumber(text: string): number {
  return Number(text);
}
export const toNum = ToNumber;

/** Reads a string or a number from a field of a message or of parsed JSON. The default is "" or 0. */
export function Value(kind: StringConstructor, from: object, field: string): string;
export function Value(kind: NumberConstructor, from: object, field: string): number;
export function Value(kind: StringConstructor | NumberConstructor, from: object, field: string) {
  const value: unknown = Reflect.get(from, field);
  if (kind === Number) return ToNumber(String(value ?? 0));
  return value instanceof Uint8Array ? ToStr(value) : '';
}

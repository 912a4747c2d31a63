import { AutoBind } from '../framework';
import { ToStr } from './conversions';
import { IJson, type PlatformText } from './interfaces';

/** A JSON reply from the platform. */
export interface PlatformReply<T> {
  /** 0 means success. */
  code?: number;
  message?: string;
  data?: T;
}

/** Removes rounding errors, as in 3.3000000000000003. No number from the platform has more than two decimals. */
const round = (number: number) => Number(number.toFixed(2));

export const textOf = (text?: PlatformText): string =>
  `${typeof text === 'number' ? round(text) : (text ?? '')}`;

/** Converts a value to a number with at most two decimals. Returns undefined if that is not possible. */
export function maybeNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() === '' ? Number.NaN : Number(value ?? Number.NaN);
  return Number.isFinite(number) ? round(number) : undefined;
}

export const numberOf = (value: unknown): number => maybeNumber(value) ?? 0;

/** Parses a platform reply. Returns undefined if its JSON is missing or not an object. */
export function readReply<T>({ jsonResp }: { jsonResp: Uint8Array }): PlatformReply<T> | undefined {
  if (jsonResp.length === 0) return undefined;
  try {
    const reply = JSON.parse(ToStr(jsonResp));
    if (typeof reply === 'object' && reply !== null) {
      const { code, message } = reply;
      return { ...reply, code: code == null ? undefined : Number(code), message: textOf(message) };
    }
  } catch {}
  console.warn('the platform reply is not a JSON object');
  return undefined;
}

@AutoBind(IJson)
export class JsonParse implements IJson {
  Parse<T>(text: string): T | undefined {
    if (!text) return undefined;
    const { code, data } = JSON.parse(text) ?? {};
    // Some replies contain the code as a string.
    return code != null && Number(code) === 0 ? data : undefined;
  }
}

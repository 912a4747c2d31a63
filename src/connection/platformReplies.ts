import { AutoBind } from '../framework';
import { IJson, type PlatformText } from './interfaces';
import { ToStr } from './textsAndAmounts';

/** What the platform answers, as JSON in the replies of the game server. */
export interface PlatformReply<T> {
  /** 0: done. */
  code?: number;
  message?: string;
  data?: T;
}

export const textOf = (text?: PlatformText): string => `${text ?? ''}`;

/** Absent when the reply holds none, or something that is no JSON object. */
export function readReply<T>({ jsonResp }: { jsonResp: Uint8Array }): PlatformReply<T> | undefined {
  if (jsonResp.length === 0) return undefined;
  try {
    const read = JSON.parse(ToStr(jsonResp));
    if (typeof read === 'object' && read !== null) {
      const { code, message } = read;
      return { ...read, code: code == null ? undefined : Number(code), message: textOf(message) };
    }
  } catch {}
  console.warn('the platform gave no JSON object');
  return undefined;
}

@AutoBind(IJson)
export class JsonParse implements IJson {
  Parse<T>(text: string): T | undefined {
    if (!text) return undefined;
    const { code, data } = JSON.parse(text);
    // Some replies carry the code as a text.
    return code != null && Number(code) === 0 ? data : undefined;
  }
}

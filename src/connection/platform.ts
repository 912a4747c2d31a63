import type { Class } from '../engine';
import { encodes, type IProto, type ISerializable, objectMgr, type Travelling } from '../framework';
import type { proto } from '../protocol';
import { INorvikHeaderSeter, type PlatformText } from './interfaces';
import { ToStr } from './values';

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

/** As `encodes`, with the header that tells the platform about the player and the application. */
export function encodesWithHeader<T extends IProto, M extends { header?: proto.NorvikHeader }>(
  type: Class<T>,
  message: Travelling<M>,
  fill: (message: M, data: NoInfer<T>) => void = () => {},
): new () => ISerializable<T> {
  return encodes(type, message, (request, data) => {
    objectMgr.Single(INorvikHeaderSeter).Set(request);
    fill(request, data);
  });
}

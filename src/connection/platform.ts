import type { Kind } from '../engine';
import { bindProto, type IProto, type ISerializable, objectMgr } from '../framework';
import type { proto } from '../protocol';
import { INorvikHeaderSeter } from './interfaces';
import { ToStr } from './values';

/** What the platform answers, as JSON in the replies of the game server. */
export interface PlatformReply<T> {
  /** 0: done. */
  code?: number;
  message?: string;
  data?: T;
}

/** Absent when the reply holds none, or something that is no JSON object. */
export function readReply<T>({ jsonResp }: { jsonResp: Uint8Array }): PlatformReply<T> | undefined {
  if (jsonResp.length === 0) return undefined;
  try {
    const read = JSON.parse(ToStr(jsonResp));
    if (typeof read === 'object' && read !== null) return read;
  } catch {}
  console.warn('the platform gave no JSON object');
  return undefined;
}

type Headed = { header?: proto.NorvikHeader };

/** Puts the player and the application into a platform request. */
export function headed<T extends Headed>(request: T): T {
  objectMgr.Single(INorvikHeaderSeter).Set(request);
  return request;
}

/** Tells how a platform request is written: a header, then what `fill` takes over from it. */
export function encodes<Request extends IProto, Message extends Headed>(
  type: Kind<Request>,
  message: { new (): Message; encode(message: NoInfer<Message>): { finish(): Uint8Array } },
  fill?: (message: Message, request: Request) => void,
): new () => ISerializable<Request> {
  const codec = class {
    Serialize(request: Request): Uint8Array {
      const body = headed(new message());
      fill?.(body, request);
      return message.encode(body).finish();
    }
  };
  bindProto(type)(codec);
  return codec;
}

import { proto } from '../src/protocol';

/** What the server sends besides plain platform replies. A reply has the code of its request. */
const sent = {
  Heartbeat: [0x010000, proto.Heartbeat],
  NotKick: [0x010002, proto.NotKick],
  NotCurrencyChange: [0x010010, proto.NotCurrencyChange],
  AckWechatLogin: [0x020021, proto.AckWechatLogin],
  AckAutoLogin: [0x020022, proto.AckAutoLogin],
  AckGetUserInfo: [0x020023, proto.AckGetUserInfo],
  AckEnterRoom: [0x030001, proto.AckEnterRoom],
  NotEnterTable: [0x030010, proto.NotEnterTable],
  AckEnterTable: [0x040001, proto.AckEnterTable],
  AckDiscard: [0x040004, proto.AckDiscard],
  AckTrust: [0x040005, proto.AckTrust],
  AckCallScore: [0x040006, proto.AckCallScore],
  AckRecommendDiscard: [0x040007, proto.AckRecommendDiscard],
  NotChairStatus: [0x040010, proto.NotChairStatus],
  NotStartGame: [0x040011, proto.NotStartGame],
  NotDealCard: [0x040012, proto.NotDealCard],
  NotDiscard: [0x040013, proto.NotDiscard],
  NotBalance: [0x040014, proto.NotBalance],
  NotSettlement: [0x040015, proto.NotSettlement],
  NotShowCards: [0x040016, proto.NotShowCards],
  NotCallScore: [0x040020, proto.NotCallScore],
  NotConfirmKing: [0x040021, proto.NotConfirmKing],
} as const;

export type Name = keyof typeof sent;

/** A message as the server writes it: texts as texts, platform replies as objects. */
export type Fields<N extends Name> = Plain<InstanceType<(typeof sent)[N][1]>>;
type Plain<T> = T extends Uint8Array
  ? string
  : T extends (infer Each)[]
    ? Plain<Each>[]
    : T extends object
      ? { [F in keyof T]?: F extends 'jsonResp' ? Reply | string : Plain<T[F]> }
      : T;

/** The platform's answer to a request; `code` 0 is success, anything else a refusal with a text for the player. */
export interface Reply {
  code: number;
  message: string;
  data?: unknown;
}

const types = new Map<number, (typeof sent)[Name][1]>(Object.values(sent));
export const codeOf = (name: Name) => sent[name][0];

const HEADER = 16;

/** A code without a class of its own is that of a platform reply; these all look alike. */
export function frame(code: number, fields: object): Uint8Array {
  const type = types.get(code) ?? proto.AckGetUserInfo;
  return framed(code, type.encode(packed(fields)).finish());
}

export function framed(code: number, body: Uint8Array): Uint8Array {
  const bytes = new Uint8Array(HEADER + body.length);
  const header = new DataView(bytes.buffer);
  header.setInt32(4, code);
  header.setInt32(8, body.length);
  bytes.set(body, HEADER);
  return bytes;
}

/** Nothing when the length in the header is not that of the body. */
export function unframe(bytes: Uint8Array): { code: number; body: Uint8Array } | undefined {
  if (bytes.length < HEADER) return undefined;
  const header = new DataView(bytes.buffer, bytes.byteOffset);
  if (header.getInt32(8) !== bytes.length - HEADER) return undefined;
  return { code: header.getInt32(4), body: bytes.subarray(HEADER) };
}

const packed = (fields: object): object =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, travelling(value, name)]));

function travelling(value: unknown, name: string): unknown {
  if (typeof value === 'string') return new TextEncoder().encode(value);
  if (name === 'jsonResp') return new TextEncoder().encode(JSON.stringify(value));
  if (Array.isArray(value)) return value.map(each => travelling(each, name));
  return typeof value === 'object' && value ? packed(value) : value;
}

export const text = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

/** Decodes a request at once and acts on it when told for whom. */
export type Request<Who, Result> = (body: Uint8Array) => { message: object; act(who: Who): Result };

export const on = <Q extends object, Who, Result>(
  code: number,
  type: { decode(body: Uint8Array): Q },
  act: (who: Who, message: Q) => Result,
): [number, Request<Who, Result>] => [
  code,
  body => {
    const message = type.decode(body);
    return { message, act: who => act(who, message) };
  },
];

import type { Reply } from './replies';

/** What it takes to send a message. */
export interface Sent {
  readonly code: number;
  encode(message: object): { finish(): Uint8Array };
}

/** The class that the protocol has for a message. */
export interface Type<M> extends Sent {
  decode(body: Uint8Array): M;
}

/** A message as the server writes it: texts as texts, platform replies as objects. */
export type Fields<M> = { [F in keyof M]?: F extends 'jsonResp' ? Reply | string : Plain<M[F]> };
type Plain<T> = T extends Uint8Array
  ? string
  : T extends (infer Each)[]
    ? Plain<Each>[]
    : T extends object
      ? Fields<T>
      : T;

const HEADER = 16;
/** In bytes; who sends more is cut off. */
export const LONGEST_MESSAGE = 16 * 1024;

export const frame = (type: Sent, fields: object): Uint8Array =>
  framed(type.code, type.encode(packed(fields)).finish());

export function framed(code: number, body: Uint8Array): Uint8Array {
  const bytes = new Uint8Array(HEADER + body.length);
  const header = new DataView(bytes.buffer);
  header.setInt32(4, code);
  header.setInt32(8, body.length);
  bytes.set(body, HEADER);
  return bytes;
}

/** The code of a message, for the log. */
export const hex = (code: number) => `0x${(code >>> 0).toString(16).padStart(6, '0')}`;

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
  type: Type<Q>,
  act: (who: Who, message: Q) => Result,
): [number, Request<Who, Result>] => [
  type.code,
  body => {
    const message = type.decode(body);
    return { message, act: who => act(who, message) };
  },
];

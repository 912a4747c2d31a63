import type { Reply } from './replies';

/** The members of a message class that are needed to send a message. */
export interface Encoder {
  readonly code: number;
  encode(message: object): { finish(): Uint8Array };
}

/** The generated class of a message. */
export interface MessageType<M> extends Encoder {
  decode(body: Uint8Array): M;
}

/**
 * The fields of a message before encoding, with strings instead of bytes. `jsonResp` can also be an object,
 * which is then encoded as JSON.
 */
export type Fields<M> = { [F in keyof M]?: F extends 'jsonResp' ? Reply | string : Plain<M[F]> };
type Plain<T> = T extends Uint8Array
  ? string
  : T extends (infer Each)[]
    ? Plain<Each>[]
    : T extends object
      ? Fields<T>
      : T;

/** Size of the header, in bytes. */
const HEADER = 16;
/** Maximum size of a request, in bytes. The server disconnects a client that sends a longer one. */
export const MAX_MESSAGE = 16 * 1024;

export const encodeMessage = (type: Encoder, fields: object): Uint8Array =>
  frame(type.code, type.encode(encodeFields(fields)).finish());

/** Puts the header before an encoded message. */
export function frame(code: number, body: Uint8Array): Uint8Array {
  const bytes = new Uint8Array(HEADER + body.length);
  const header = new DataView(bytes.buffer);
  header.setInt32(4, code);
  header.setInt32(8, body.length);
  bytes.set(body, HEADER);
  return bytes;
}

/** Formats a message code for the log. */
export const hex = (code: number) => `0x${(code >>> 0).toString(16).padStart(6, '0')}`;

/** Reads and removes the header. Returns undefined if the header is incomplete or contains a wrong length. */
export function unframe(bytes: Uint8Array): { code: number; body: Uint8Array } | undefined {
  if (bytes.length < HEADER) return undefined;
  const header = new DataView(bytes.buffer, bytes.byteOffset);
  if (header.getInt32(8) !== bytes.length - HEADER) return undefined;
  return { code: header.getInt32(4), body: bytes.subarray(HEADER) };
}

const encodeFields = (fields: object): object =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, encodeField(value, name)]));

function encodeField(value: unknown, name: string): unknown {
  if (typeof value === 'string') return new TextEncoder().encode(value);
  if (name === 'jsonResp') return new TextEncoder().encode(JSON.stringify(value));
  if (Array.isArray(value)) return value.map(each => encodeField(each, name));
  return typeof value === 'object' && value ? encodeFields(value) : value;
}

export const text = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

/**
 * Decodes the body of a request, and returns the message together with a function that carries out the
 * request.
 */
export type RequestHandler<Caller, Result> = (body: Uint8Array) => {
  message: object;
  handle(caller: Caller): Result;
};

/** Creates a map entry that assigns a handler to a type of request. */
export const on = <Q extends object, Caller, Result>(
  type: MessageType<Q>,
  handle: (caller: Caller, message: Q) => Result,
): [number, RequestHandler<Caller, Result>] => [
  type.code,
  body => {
    const message = type.decode(body);
    return { message, handle: caller => handle(caller, message) };
  },
];

import { Reader, Writer } from './wire';

/** How a value travels; `empty` is what a field reads as while it holds none of its own. */
interface Kind<T> {
  readonly wire: 0 | 1 | 2;
  readonly empty: T;
  write(writer: Writer, value: T): void;
  read(reader: Reader): T;
}

export const int64: Kind<number> = {
  wire: 0,
  empty: 0,
  write: (writer, value) => writer.varint(value),
  read: reader => reader.varint(),
};
export const int32: Kind<number> = {
  wire: 0,
  empty: 0,
  write: (writer, value) => writer.varint(value | 0),
  read: reader => reader.varint() | 0,
};
export const bool: Kind<boolean> = {
  wire: 0,
  empty: false,
  write: (writer, value) => writer.varint(value ? 1 : 0),
  read: reader => reader.varint() !== 0,
};
export const double: Kind<number> = {
  wire: 1,
  empty: 0,
  write: (writer, value) => writer.double(value),
  read: reader => reader.double(),
};
export const bytes: Kind<Uint8Array> = {
  wire: 2,
  empty: new Uint8Array(),
  write: (writer, value) => writer.bytes(value),
  read: reader => reader.bytes(),
};
export const string: Kind<string> = {
  wire: 2,
  empty: '',
  write: (writer, value) => writer.bytes(new TextEncoder().encode(value)),
  read: reader => new TextDecoder().decode(reader.bytes()),
};

/** Number in the schema and kind; a kind in brackets makes a list. */
type Field = readonly [number: number, kind: Kind<unknown> | readonly [Kind<unknown>]];
type Fields = Readonly<Record<string, Field>>;

type Value<K> = K extends readonly [infer Each]
  ? NonNullable<Value<Each>>[]
  : K extends new () => infer Nested
    ? Nested | undefined
    : K extends Kind<infer T>
      ? T
      : never;

/** What can be encoded: a message, or a plain object with some of its fields. */
type Given<T> = T extends Uint8Array | string | number | boolean | undefined
  ? T
  : T extends (infer Each)[]
    ? Given<Each>[]
    : { [N in keyof T]?: Given<T[N]> };

interface MessageClass<T> extends Kind<T | undefined> {
  new (): T;
  encode(message: Given<T>, writer?: Writer): Writer;
  decode(body: Uint8Array): T;
}

/**
 * Makes the class of a message from its fields, given in ascending order of their numbers. A field travels
 * only when it was assigned, then also as 0 or as an empty text; until then it reads as the empty value of
 * its kind, which sits on the prototype.
 */
export function message<const F extends Fields>(
  fields: F,
): MessageClass<{ -readonly [N in keyof F]: Value<F[N][1]> }>;
export function message(fields: Fields): unknown {
  const table = Object.entries(fields).map(([name, [number, kind]]) =>
    'wire' in kind ? { name, number, kind, list: false } : { name, number, kind: kind[0], list: true },
  );
  const byNumber = new Map(table.map(field => [field.number, field]));

  class Message {
    [name: string]: unknown;

    static readonly wire = 2;
    static readonly empty = undefined;

    static encode(message: Message, writer = new Writer()): Writer {
      for (const { name, number, kind } of table) {
        const value = Object.hasOwn(message, name) ? message[name] : undefined;
        if (value === undefined || value === null) continue;
        const values: unknown[] = Array.isArray(value) ? value : [value];
        if (values === value && values.length > 0 && kind.wire !== 2) {
          const packed = new Writer();
          for (const each of values) kind.write(packed, each);
          writer.varint(number * 8 + 2);
          writer.bytes(packed.finish());
          continue;
        }
        for (const each of values) {
          writer.varint(number * 8 + kind.wire);
          kind.write(writer, each);
        }
      }
      return writer;
    }

    static decode(body: Uint8Array): Message {
      const message = new this();
      const reader = new Reader(body);
      while (!reader.ended) {
        const tag = reader.varint();
        if (tag < 8) throw new RangeError('message body: a field without a number');
        const wire = tag & 7;
        const field = byNumber.get(Math.floor(tag / 8));
        if (field?.list && (wire === field.kind.wire || wire === 2)) {
          const { name, kind } = field;
          const earlier = Object.hasOwn(message, name) ? message[name] : undefined;
          const values: unknown[] = Array.isArray(earlier) ? earlier : [];
          message[name] = values;
          if (wire === kind.wire) values.push(kind.read(reader));
          else
            for (const packed = new Reader(reader.bytes()); !packed.ended; ) values.push(kind.read(packed));
        } else if (field && wire === field.kind.wire) message[field.name] = field.kind.read(reader);
        else reader.skip(wire);
      }
      return message;
    }

    static write(writer: Writer, value: Message): void {
      writer.bytes(this.encode(value).finish());
    }

    static read(reader: Reader): Message {
      return this.decode(reader.bytes());
    }
  }
  for (const { name, kind, list } of table) Message.prototype[name] = list ? Object.freeze([]) : kind.empty;
  return Message;
}

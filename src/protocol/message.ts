import { Reader, Writer } from './wire';

/** Encodes and decodes the values of a field. */
interface FieldType<T> {
  /** The protobuf wire type. */
  readonly wire: 0 | 1 | 2;
  /** The value of an unset field. */
  readonly empty: T;
  write(writer: Writer, value: T): void;
  read(reader: Reader): T;
}

export const int64: FieldType<number> = {
  wire: 0,
  empty: 0,
  write: (writer, value) => writer.varint(value),
  read: reader => reader.varint(),
};
export const int32: FieldType<number> = {
  wire: 0,
  empty: 0,
  write: (writer, value) => writer.varint(value | 0),
  read: reader => reader.varint() | 0,
};
export const bool: FieldType<boolean> = {
  wire: 0,
  empty: false,
  write: (writer, value) => writer.varint(value ? 1 : 0),
  read: reader => reader.varint() !== 0,
};
export const double: FieldType<number> = {
  wire: 1,
  empty: 0,
  write: (writer, value) => writer.double(value),
  read: reader => reader.double(),
};
export const bytes: FieldType<Uint8Array> = {
  wire: 2,
  empty: new Uint8Array(),
  write: (writer, value) => writer.bytes(value),
  read: reader => reader.bytes(),
};
export const string: FieldType<string> = {
  wire: 2,
  empty: '',
  write: (writer, value) => writer.bytes(new TextEncoder().encode(value)),
  read: reader => new TextDecoder().decode(reader.bytes()),
};

/** The number and type of a field in messages.proto. For a repeated field, the type is in an array. */
type Field = readonly [number: number, type: FieldType<unknown> | readonly [FieldType<unknown>]];
type Fields = Readonly<Record<string, Field>>;

type Value<F> = F extends readonly [infer Each]
  ? NonNullable<Value<Each>>[]
  : F extends new () => infer Nested
    ? Nested | undefined
    : F extends FieldType<infer T>
      ? T
      : never;

/** A message, or a plain object with some of the message's fields. */
type Encodable<T> = T extends Uint8Array | string | number | boolean | undefined
  ? T
  : T extends (infer Each)[]
    ? Encodable<Each>[]
    : { [N in keyof T]?: Encodable<T[N]> };

interface MessageClass<T> extends FieldType<T | undefined> {
  new (): T;
  encode(message: Encodable<T>, writer?: Writer): Writer;
  decode(body: Uint8Array): T;
}

/**
 * Creates a message class. `fields` must be in ascending order of the field numbers. Assigned fields are
 * always encoded, even if the value is 0 or an empty string. Unset fields are not encoded. Reading an unset
 * field returns the empty value of its type. The prototype contains these empty values.
 */
export function message<const F extends Fields>(
  fields: F,
): MessageClass<{ -readonly [N in keyof F]: Value<F[N][1]> }>;
export function message(fields: Fields): unknown {
  const table = Object.entries(fields).map(([name, [number, type]]) =>
    'wire' in type ? { name, number, type, list: false } : { name, number, type: type[0], list: true },
  );
  const byNumber = new Map(table.map(field => [field.number, field]));

  class Message {
    [name: string]: unknown;

    static readonly wire = 2;
    static readonly empty = undefined;

    static encode(message: Message, writer = new Writer()): Writer {
      for (const { name, number, type } of table) {
        const value = Object.hasOwn(message, name) ? message[name] : undefined;
        if (value === undefined || value === null) continue;
        const values: unknown[] = Array.isArray(value) ? value : [value];
        if (values === value && values.length > 0 && type.wire !== 2) {
          const packed = new Writer();
          for (const each of values) type.write(packed, each);
          writer.varint(number * 8 + 2);
          writer.bytes(packed.finish());
          continue;
        }
        for (const each of values) {
          writer.varint(number * 8 + type.wire);
          type.write(writer, each);
        }
      }
      return writer;
    }

    static decode(body: Uint8Array): Message {
      const message = new this();
      const reader = new Reader(body);
      while (!reader.ended) {
        const tag = reader.varint();
        if (tag < 8) throw new RangeError('message body: a field has no number');
        const wire = tag & 7;
        const field = byNumber.get(Math.floor(tag / 8));
        if (field?.list && (wire === field.type.wire || wire === 2)) {
          const { name, type } = field;
          const earlier = Object.hasOwn(message, name) ? message[name] : undefined;
          const values: unknown[] = Array.isArray(earlier) ? earlier : [];
          message[name] = values;
          if (wire === type.wire) values.push(type.read(reader));
          else
            for (const packed = new Reader(reader.bytes()); !packed.ended; ) values.push(type.read(packed));
        } else if (field && wire === field.type.wire) message[field.name] = field.type.read(reader);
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
  for (const { name, type, list } of table) Message.prototype[name] = list ? Object.freeze([]) : type.empty;
  return Message;
}

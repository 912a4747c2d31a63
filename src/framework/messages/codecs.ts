import type { Class } from '../../engine';
import type { IProto } from './codes';
import { bindProto } from './decorators';
import type { IDeserializable, ISerializable } from './serializer';

// Shorthands that create and register a serializer or a deserializer without a class declaration.

/** A generated protobuf message class. */
export interface ProtobufClass<M> {
  new (): M;
  encode(message: NoInfer<M>): { finish(): Uint8Array };
  decode(body: Uint8Array): M;
}

/** Registers a serializer. `fill` sets the fields of the protobuf message. */
export function encodes<T extends IProto, M>(
  type: Class<T>,
  message: ProtobufClass<M>,
  fill: (message: M, data: NoInfer<T>) => void = () => {},
): new () => ISerializable<T> {
  const codec = class {
    Serialize(data: T): Uint8Array {
      const body = new message();
      fill(body, data);
      return message.encode(body).finish();
    }
  };
  bindProto(type)(codec);
  return codec;
}

/** Registers a deserializer. `read` converts the protobuf message into the data that the handler receives. */
export function decodes<T extends IProto, M>(
  type: Class<T>,
  message: ProtobufClass<M>,
  read: (message: M) => NoInfer<T> | undefined,
): new () => IDeserializable<T> {
  const codec = class {
    Deserialize(body: Uint8Array): T | undefined {
      return read(message.decode(body));
    }
  };
  bindProto(type)(codec);
  return codec;
}

import type { Class } from '../../engine';
import type { IProto } from './codes';
import { bindProto } from './markers';
import type { IDeserializable, ISerializable } from './serializer';

// The short forms of codecs, for whoever needs no class of his own.

/** The class that the protocol has for a message. */
export interface Travelling<M> {
  new (): M;
  encode(message: NoInfer<M>): { finish(): Uint8Array };
  decode(body: Uint8Array): M;
}

/** The short form of a serializer: `fill` puts what is sent into the message that travels. */
export function encodes<T extends IProto, M>(
  type: Class<T>,
  message: Travelling<M>,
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

/** The short form of a deserializer: `read` makes what the dealer gets of the message that has travelled. */
export function decodes<T extends IProto, M>(
  type: Class<T>,
  message: Travelling<M>,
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

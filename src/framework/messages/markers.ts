import type { Kind } from '../../engine';
import { codeOf, type IProto, ProtoType, TypeCodeBinder } from './codes';
import { type IProtoDealer, shareIProtoDealer } from './net';
import {
  type IDeserializable,
  type ISerializable,
  shareIDeserializable,
  shareISerializable,
} from './serializer';

// Class markers that register messages, codecs and dealers when their module loads. Each looks up the code
// of the class it names, so that class is marked first: request, reply, codecs, dealer.

/** Gives a message class its code. */
export function protoType(code: number) {
  return (type: Kind<IProto>): void => bind(type, new ProtoType(code));
}

/** Gives a reply class the code of its request. */
export function protoRef(request: Kind<IProto>) {
  return (type: Kind<IProto>): void => bind(type, codeOf(request));
}

/** Makes a class the serializer, the deserializer or both of a message class. */
export function bindProto<T extends IProto>(type: Kind<T>) {
  return (codecType: new () => ISerializable<NoInfer<T>> | IDeserializable<NoInfer<T>>): void =>
    registerCodec(codecType, codeOf(type));
}

/** Makes a function the decoder of a message class. */
export function decodes<T extends IProto>(
  type: Kind<T>,
  read: (body: Uint8Array) => NoInfer<T>,
): new () => IDeserializable<T> {
  const codec = class {
    Deserialize(body: Uint8Array): T {
      return read(body);
    }
  };
  bindProto(type)(codec);
  return codec;
}

/** Makes a class the one receive dealer of a message class. */
export function autoJoin<T extends IProto>(type: Kind<T>) {
  return (dealerType: new () => IProtoDealer<NoInfer<T>>): void => {
    const code = TypeCodeBinder.GetProtoTypeByType(type);
    if (code) shareIProtoDealer.AddDealer(code, new dealerType());
  };
}

function bind(type: Kind<IProto>, code: ProtoType): void {
  registerCodec(type, code); // a message class may be its own codec
  TypeCodeBinder.Bind(type, code);
}

function registerCodec(type: Kind<unknown>, code: ProtoType): void {
  const decodes = 'Deserialize' in type.prototype;
  const encodes = 'Serialize' in type.prototype;
  if (!decodes && !encodes) return;
  if (encodes) shareISerializable.CheckFree(code); // before anything is registered
  const codec = Reflect.construct(type, []);
  if (decodes) shareIDeserializable.AddDealer(code, codec);
  if (encodes) shareISerializable.AddDealer(code, codec);
}

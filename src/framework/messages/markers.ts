import type { Class } from '../../engine';
import { codeOf, type IProto, ProtoType, TypeCodeBinder } from './codes';
import { SharedKey, ShareProtoDispacher } from './handlers';
import type { IProtoDealer } from './net';
import type { IDeserializable, ISerializable } from './serializer';

const receiveDealers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareIProtoDealer);
const deserializers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareIDeserializable);
const serializers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareISerializable);

// Class markers that register messages, codecs and dealers when their module loads. Each looks up the code
// of the class it names, so that class is marked first: request, reply, codecs, dealer.

/** Gives a message class its code. */
export function protoType(code: number) {
  return (type: Class<IProto>): void => bind(type, new ProtoType(code));
}

/** Gives a reply class the code of its request. */
export function protoRef(request: Class<IProto>) {
  return (type: Class<IProto>): void => bind(type, codeOf(request));
}

/** Makes a class the serializer, the deserializer or both of a message class. */
export function bindProto<T extends IProto>(type: Class<T>) {
  return (codecType: new () => ISerializable<NoInfer<T>> | IDeserializable<NoInfer<T>>): void =>
    registerCodec(codecType, codeOf(type));
}

/** Makes a class the one receive dealer of a message class. */
export function autoJoin<T extends IProto>(type: Class<T>) {
  return (dealerType: new () => IProtoDealer<NoInfer<T>>): void => {
    const code = TypeCodeBinder.GetProtoTypeByType(type);
    if (code) receiveDealers.AddDealer(code, new dealerType());
  };
}

function bind(type: Class<IProto>, code: ProtoType): void {
  registerCodec(type, code); // a message class may be its own codec
  TypeCodeBinder.Bind(type, code);
}

function registerCodec(type: Class<unknown>, code: ProtoType): void {
  const canRead = 'Deserialize' in type.prototype;
  const canWrite = 'Serialize' in type.prototype;
  if (!canRead && !canWrite) return;
  if (canWrite) serializers.CheckFree(code); // before anything is registered
  const codec = Reflect.construct(type, []);
  if (canRead) deserializers.AddDealer(code, codec);
  if (canWrite) serializers.AddDealer(code, codec);
}

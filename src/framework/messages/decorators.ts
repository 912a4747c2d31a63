import type { Class } from '../../engine';
import { codeOf, type IProto, ProtoType, TypeCodeBinder } from './codes';
import { SharedKey, ShareProtoDispacher } from './handlers';
import type { IProtoDealer } from './net';
import type { IDeserializable, ISerializable } from './serializer';

const receiveDealers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareIProtoDealer);
const deserializers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareIDeserializable);
const serializers = ShareProtoDispacher.GetSingleContainer(SharedKey.shareISerializable);

// Class decorators that register messages, codecs and handlers. A file has to declare the classes in this
// order: request, reply, codecs, handler.

/** Assigns a code to a message class. */
export function protoType(code: number) {
  return (type: Class<IProto>): void => bind(type, new ProtoType(code));
}

/** Gives the reply class the same message code as the request class. */
export function protoRef(request: Class<IProto>) {
  return (type: Class<IProto>): void => bind(type, codeOf(request));
}

/** Registers a codec for a message class. A codec is a serializer, a deserializer, or both. */
export function bindProto<T extends IProto>(type: Class<T>) {
  return (codecType: new () => ISerializable<NoInfer<T>> | IDeserializable<NoInfer<T>>): void =>
    registerCodec(codecType, codeOf(type));
}

/** Registers the decorated class as the handler for received messages of the class `type`. */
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
  if (canWrite) serializers.CheckFree(code); // if this throws, nothing has been registered yet
  const codec = Reflect.construct(type, []);
  if (canRead) deserializers.AddDealer(code, codec);
  if (canWrite) serializers.AddDealer(code, codec);
}

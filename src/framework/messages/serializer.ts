import { type IProto, Proto, type ProtoType } from './codes';
import { DealerContainer, DefaultIsShareDealerContainer } from './containers';

/** An encoded message: its code and its body, without a frame. */
export class NativeProto {
  constructor(
    readonly type: ProtoType,
    readonly data?: Uint8Array,
  ) {}
}

/** How code and body make one frame, and come out of it again. */
export abstract class ICoding {
  abstract Encode(nativeProto: NativeProto): Uint8Array<ArrayBuffer>;
  abstract Decode(data: Uint8Array): NativeProto;
}

export abstract class ISerializable<T extends IProto = IProto> {
  /** `proto` is absent when the message was sent without data. */
  abstract Serialize(proto?: T): Uint8Array | undefined;
}

export abstract class IDeserializable<T extends IProto = IProto> {
  abstract Deserialize(nativeData: Uint8Array): T | undefined;
}

/** The codecs of all connections, filled by `bindProto`. */
export const shareISerializable = new DealerContainer<ISerializable>('serializers');
export const shareIDeserializable = new DealerContainer<IDeserializable>('deserializers');

export class Serializer {
  readonly serializableContainer = new DefaultIsShareDealerContainer('own serializers', shareISerializable);
  readonly deserializableContainer = new DefaultIsShareDealerContainer(
    'own deserializers',
    shareIDeserializable,
  );

  constructor(readonly coding: ICoding) {}

  Serialize(proto: Proto): Uint8Array<ArrayBuffer> {
    const body = this.serializableContainer.FindDealer(proto.type)?.Serialize(proto.data);
    return this.coding.Encode(new NativeProto(proto.type, body));
  }

  Deserialize(data: Uint8Array): Proto {
    const { type, data: body = new Uint8Array() } = this.coding.Decode(data);
    const codec = this.deserializableContainer.FindDealer(type);
    if (!codec) console.warn(`msg id = ${type.value} not be deserialize,please check you code`);
    return new Proto(type, codec?.Deserialize(body));
  }
}

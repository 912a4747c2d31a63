import { type IProto, Proto, type ProtoType } from './codes';
import { DefaultIsShareDealerContainer, type IDealer, type IDealerContainer, SharedKey } from './handlers';

/** The code and the encoded body of a message, before the header is added. */
export class NativeProto {
  constructor(
    readonly type: ProtoType,
    readonly data?: Uint8Array,
  ) {}
}

/** Combines the code and the body of a message into a frame, and splits received frames. */
export interface ICoding {
  Encode(nativeProto: NativeProto): Uint8Array<ArrayBuffer>;
  Decode(data: Uint8Array): NativeProto;
}

/** Encodes the body of a message. */
export interface ISerializable_Internal {
  /** `proto` is undefined if the message is sent without data. */
  Serialize(proto?: IProto): Uint8Array | undefined;
}

export interface ISerializable<T extends IProto> extends ISerializable_Internal {
  Serialize(proto?: T): Uint8Array | undefined;
}

/** Decodes the body of a message, without any side effects. */
export interface IDeserializable<T extends IProto = IProto> extends IDealer {
  Deserialize(nativeData: Uint8Array): T | undefined;
}

/** Converts messages to frames and back. */
export interface ISerializer {
  readonly serializableContainer: IDealerContainer<ISerializable_Internal>;
  readonly deserializableContainer: IDealerContainer<IDeserializable>;
  readonly coding: ICoding;
  Serialize(proto: Proto): Uint8Array<ArrayBuffer>;
  Deserialize(data: Uint8Array): Proto;
}

export class Serializer implements ISerializer {
  readonly serializableContainer = new DefaultIsShareDealerContainer(SharedKey.shareISerializable);
  readonly deserializableContainer = new DefaultIsShareDealerContainer(SharedKey.shareIDeserializable);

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

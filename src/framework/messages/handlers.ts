import type { ProtoType } from './codes';
import type { IProtoDealer_Internal } from './net';
import type { IDeserializable, ISerializable_Internal } from './serializer';

/** A handler for the messages of one code: it processes, sends or decodes them. */
export abstract class IDealer {}

/** Holds one dealer per message code. */
export interface IDealerContainer<T> {
  FindDealer(type: ProtoType): T | undefined;
  /** Throws if the code already has a dealer. */
  AddDealer(type: ProtoType, dealer: T): void;
  /** Adds the dealer or replaces the existing one. */
  SetDealer(type: ProtoType, dealer: T): void;
  Foreach(func: (type: ProtoType, dealer: T) => void): void;
}

/** Keeps its dealers in the order in which they were added. */
export class DealerContainer<T> implements IDealerContainer<T> {
  private readonly typeMap = new Map<number, { type: ProtoType; dealer: T }>();

  /** `label` names the container in error messages. */
  constructor(private readonly label: string) {}

  FindDealer(type: ProtoType): T | undefined {
    return this.typeMap.get(type.value)?.dealer;
  }

  /** Throws if the code already has a dealer. */
  CheckFree(type: ProtoType): void {
    if (this.typeMap.has(type.value)) throw new Error(`${this.label}: type ${type.value} allready exit`);
  }

  AddDealer(type: ProtoType, dealer: T): void {
    this.CheckFree(type);
    this.typeMap.set(type.value, { type, dealer });
  }

  SetDealer(type: ProtoType, dealer: T): void {
    const entry = this.typeMap.get(type.value);
    if (entry) entry.dealer = dealer;
    else this.AddDealer(type, dealer);
  }

  Foreach(func: (type: ProtoType, dealer: T) => void): void {
    for (const { type, dealer } of this.typeMap.values()) func(type, dealer);
  }
}

/** The containers shared by all connections: receive dealers and codecs. */
export enum SharedKey {
  shareIProtoDealer = 'shareIProtoDealer',
  shareIDeserializable = 'shareIDeserializable',
  shareISerializable = 'shareISerializable',
}

interface SharedDealer {
  shareIProtoDealer: IProtoDealer_Internal;
  shareIDeserializable: IDeserializable;
  shareISerializable: ISerializable_Internal;
}

/** The shared containers. The class decorators in decorators.ts fill them at start-up. */
export class ShareProtoDispacher {
  private static readonly objects: { [K in SharedKey]: DealerContainer<SharedDealer[K]> } = {
    shareIProtoDealer: new DealerContainer('receive dealers'),
    shareIDeserializable: new DealerContainer('deserializers'),
    shareISerializable: new DealerContainer('serializers'),
  };

  static GetSingleContainer<K extends SharedKey>(key: K): DealerContainer<SharedDealer[K]> {
    return ShareProtoDispacher.objects[key];
  }
}

/** A connection's own dealers, with the shared ones as fallback. */
export class DefaultIsShareDealerContainer<K extends SharedKey> extends DealerContainer<SharedDealer[K]> {
  constructor(private readonly shareKey: K) {
    super(`own ${shareKey}`);
  }

  private get shared(): DealerContainer<SharedDealer[K]> {
    return ShareProtoDispacher.GetSingleContainer(this.shareKey);
  }

  override FindDealer(type: ProtoType): SharedDealer[K] | undefined {
    return super.FindDealer(type) ?? this.shared.FindDealer(type);
  }

  /** Visits each code once, with the dealer that `FindDealer` returns. `func` may replace it. */
  override Foreach(func: (type: ProtoType, dealer: SharedDealer[K]) => void): void {
    const types = new Map<number, ProtoType>();
    super.Foreach(type => types.set(type.value, type));
    this.shared.Foreach(type => types.set(type.value, type));
    for (const type of types.values()) func(type, this.FindDealer(type)!);
  }
}

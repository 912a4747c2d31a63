import type { ProtoType } from './codes';
import type { IProtoDealer_Internal } from './net';
import type { IDeserializable, ISerializable_Internal } from './serializer';

/** Base of all handlers, which process, send or decode messages. Each message code has its own handler. */
export abstract class IDealer {}

/** Holds one handler per message code. */
export interface IDealerContainer<T> {
  FindDealer(type: ProtoType): T | undefined;
  /** Throws if the message code already has a handler. */
  AddDealer(type: ProtoType, dealer: T): void;
  /** Replaces any existing handler for the message code. */
  SetDealer(type: ProtoType, dealer: T): void;
  Foreach(func: (type: ProtoType, dealer: T) => void): void;
}

/** Keeps the handlers in insertion order. */
export class DealerContainer<T> implements IDealerContainer<T> {
  private readonly typeMap = new Map<number, { type: ProtoType; dealer: T }>();

  /** `label` names the container in error messages. */
  constructor(private readonly label: string) {}

  FindDealer(type: ProtoType): T | undefined {
    return this.typeMap.get(type.value)?.dealer;
  }

  /** Throws if the message code already has a handler. */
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

/** The keys under which `ShareProtoDispacher` stores its groups of handlers. */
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

/** The handlers that all connections share. The class decorators in decorators.ts register them. */
export class ShareProtoDispacher {
  private static readonly objects: { [K in SharedKey]: DealerContainer<SharedDealer[K]> } = {
    shareIProtoDealer: new DealerContainer('message handlers'),
    shareIDeserializable: new DealerContainer('deserializers'),
    shareISerializable: new DealerContainer('serializers'),
  };

  static GetSingleContainer<K extends SharedKey>(key: K): DealerContainer<SharedDealer[K]> {
    return ShareProtoDispacher.objects[key];
  }
}

/** The handlers of a single connection. They take precedence over the shared handlers. */
export class DefaultIsShareDealerContainer<K extends SharedKey> extends DealerContainer<SharedDealer[K]> {
  constructor(private readonly shareKey: K) {
    super(`a connection's replacements for ${shareKey}`);
  }

  private get shared(): DealerContainer<SharedDealer[K]> {
    return ShareProtoDispacher.GetSingleContainer(this.shareKey);
  }

  override FindDealer(type: ProtoType): SharedDealer[K] | undefined {
    return super.FindDealer(type) ?? this.shared.FindDealer(type);
  }

  override Foreach(func: (type: ProtoType, dealer: SharedDealer[K]) => void): void {
    const types = new Map<number, ProtoType>();
    super.Foreach(type => types.set(type.value, type));
    this.shared.Foreach(type => types.set(type.value, type));
    for (const type of types.values()) func(type, this.FindDealer(type)!);
  }
}

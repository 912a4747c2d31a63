import type { ProtoType } from './codes';

/** One dealer (a handler or a codec) per message code, in the order in which they were added. */
export class DealerContainer<T> {
  private readonly typeMap = new Map<number, { type: ProtoType; dealer: T }>();

  /** `what` names the dealers in the error about a second one. */
  constructor(private readonly what: string) {}

  FindDealer(type: ProtoType): T | undefined {
    return this.typeMap.get(type.value)?.dealer;
  }

  /** Fails when the code has a dealer. */
  CheckFree(type: ProtoType): void {
    if (this.typeMap.has(type.value)) throw new Error(`${this.what}: type ${type.value} allready exit`);
  }

  AddDealer(type: ProtoType, dealer: T): void {
    this.CheckFree(type);
    this.typeMap.set(type.value, { type, dealer });
  }

  /** Adds the dealer, or puts it in the place of the one that is there. */
  SetDealer(type: ProtoType, dealer: T): void {
    const entry = this.typeMap.get(type.value);
    if (entry) entry.dealer = dealer;
    else this.AddDealer(type, dealer);
  }

  Foreach(func: (type: ProtoType, dealer: T) => void): void {
    for (const { type, dealer } of this.typeMap.values()) func(type, dealer);
  }
}

/** A connection's own dealers; for all other codes the shared ones count. */
export class DefaultIsShareDealerContainer<T> extends DealerContainer<T> {
  constructor(
    what: string,
    private readonly shared: DealerContainer<T>,
  ) {
    super(what);
  }

  override FindDealer(type: ProtoType): T | undefined {
    return super.FindDealer(type) ?? this.shared.FindDealer(type);
  }

  /** Visits each code once, with the dealer that counts; `func` may replace it. */
  override Foreach(func: (type: ProtoType, dealer: T) => void): void {
    const types = new Map<number, ProtoType>();
    super.Foreach(type => types.set(type.value, type));
    this.shared.Foreach(type => types.set(type.value, type));
    for (const type of types.values()) func(type, this.FindDealer(type)!);
  }
}

import type { BaseCard } from './cards';

/** The kinds of plays. */
export enum TakeCardType {
  Invalid = -1,
  One = 1,
  Two,
  Three,
  ThreeAndOne,
  ThreeAndTwo,
  TwoList,
  ThreeList,
  OneList,
  ThreeListAndOne,
  ThreeListAndTwo,
  Bomb,
  TwoKing,
  FourAndOne,
  FourAndTwo,
}

/** A play and what decides its strength: the values of its run, triple or four, never its kickers. */
export class TakeCardTypeInfo {
  minKeyValue = -1;
  cards: BaseCard[] = [];

  constructor(
    public type: TakeCardType = TakeCardType.Invalid,
    public maxKeyValue = -1,
    public continuousLen = 0,
  ) {
    if (continuousLen >= 0 && maxKeyValue >= 0) this.minKeyValue = maxKeyValue - continuousLen + 1;
  }

  toString() {
    const { type, minKeyValue, maxKeyValue, continuousLen, cards } = this;
    return `type:${type},minKeyValue:${minKeyValue},maxKeyValue:${maxKeyValue},continuousLen:${continuousLen},cards:${cards}`;
  }
}

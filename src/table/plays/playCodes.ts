/*
 * Translates types of plays between three numberings: the local `RuleType`, the `TakeCardType` of
 * the `rules` module and the codes of the server protocol. One table pairs the first two, and a
 * second table is derived from it for the server. The lookup methods are written once and read
 * whichever table `types` holds, so the rule class reuses them by overriding that field.
 */
import { AutoBind } from '../../framework';
import { cardTypes } from '../../protocol';
import { TakeCardType } from '../../rules';
import type { ICardModel } from '../cards/interfaces';
import { ICardTypeConvert, type IRule, RuleType } from './interfaces';

interface TypePair {
  local: RuleType;
  remote: number;
}

/** Maps each `RuleType` to the matching `TakeCardType`. */
const ruleTypes: readonly TypePair[] = [
  { local: RuleType.None, remote: TakeCardType.Invalid },
  { local: RuleType.One, remote: TakeCardType.One },
  { local: RuleType.Two, remote: TakeCardType.Two },
  { local: RuleType.SequenceOne, remote: TakeCardType.OneList },
  { local: RuleType.SequenceTwo, remote: TakeCardType.TwoList },
  { local: RuleType.Three, remote: TakeCardType.Three },
  { local: RuleType.SequenceThree, remote: TakeCardType.ThreeList },
  { local: RuleType.ThreeOne, remote: TakeCardType.ThreeAndOne },
  { local: RuleType.ThreeTwo, remote: TakeCardType.ThreeAndTwo },
  { local: RuleType.PlantOne, remote: TakeCardType.ThreeListAndOne },
  { local: RuleType.PlantTwo, remote: TakeCardType.ThreeListAndTwo },
  { local: RuleType.FourTwo, remote: TakeCardType.FourAndTwo },
  { local: RuleType.Four2One, remote: TakeCardType.FourAndOne },
  { local: RuleType.Bomb, remote: TakeCardType.Bomb },
  { local: RuleType.KingBomb, remote: TakeCardType.TwoKing },
];
/**
 * `map` keeps the order of the rows, and `toLocal` depends on it: `PlantOne` stands before
 * `PlantTwo`, so their common code is read back as `PlantOne`.
 */
const serverTypes = ruleTypes.map(({ local, remote }) => ({
  local,
  remote: cardTypes[remote as TakeCardType],
}));

/** Some types of plays share a server code. `toLocal` returns the first type with the given code. */
@AutoBind(ICardTypeConvert)
export class CardTypeConvert implements ICardTypeConvert {
  protected readonly types: readonly TypePair[] = serverTypes;

  toRemote(local: RuleType): number {
    const pair = this.types.find(pair => pair.local === local);
    if (!pair) throw new Error('rule type is invailid ');
    return pair.remote;
  }

  toLocal(remote: number): RuleType {
    // An unknown code counts as no play, whereas `toRemote` throws for an unknown type.
    return this.types.find(pair => pair.remote === remote)?.local ?? RuleType.None;
  }
}

/** The result of `IRules.getRule`. Only `type` is implemented. */
export class ExtraRule extends CardTypeConvert implements IRule {
  /**
   * This initializer runs right after `super()` returns, so the `toLocal` call in the constructor
   * already searches by `TakeCardType`. If the lookup moved into the base constructor, it would
   * still see the server codes.
   */
  protected override readonly types = ruleTypes;
  readonly type: RuleType;

  constructor(type: TakeCardType) {
    super();
    this.type = this.toLocal(type);
  }

  get level(): number {
    return notImplemented();
  }

  set isStrictMode(_v: boolean) {
    notImplemented();
  }

  Is(_src: ICardModel[]): boolean {
    return notImplemented();
  }

  isGreat(_src: ICardModel[], _target: ICardModel[]): boolean {
    return notImplemented();
  }

  SearchRuleOf(_src: ICardModel[], _target: ICardModel[]): number[][] {
    return notImplemented();
  }

  RuleOf(_a: ICardModel[], _start: number, _end: number): number {
    return notImplemented();
  }
}

/**
 * The return type `never` lets members of different return types return this call.
 */
function notImplemented(): never {
  throw new Error('Method not implemented.');
}

import { AutoBind } from '../../framework';
import { proto } from '../../protocol';
import { TakeCardType } from '../../rules';
import type { ICardModel } from '../cards/interfaces';
import { ICardTypeConvert, type IRule, RuleType } from './interfaces';

class Binder {
  constructor(
    readonly local: RuleType,
    readonly remote: number,
  ) {}
}

const { CardType } = proto;

/** The types of plays here, in the rules and at the server. The server does not tell planes, nor fours with two, apart. */
const playTypes: readonly [RuleType, TakeCardType, proto.CardType][] = [
  [RuleType.None, TakeCardType.Invalid, CardType.Pass],
  [RuleType.One, TakeCardType.One, CardType.Single],
  [RuleType.Two, TakeCardType.Two, CardType.Pair],
  [RuleType.SequenceOne, TakeCardType.OneList, CardType.Run],
  [RuleType.SequenceTwo, TakeCardType.TwoList, CardType.PairRun],
  [RuleType.Three, TakeCardType.Three, CardType.Triple],
  [RuleType.SequenceThree, TakeCardType.ThreeList, CardType.TripleRun],
  [RuleType.ThreeOne, TakeCardType.ThreeAndOne, CardType.TripleWithOne],
  [RuleType.ThreeTwo, TakeCardType.ThreeAndTwo, CardType.TripleWithPair],
  [RuleType.PlantOne, TakeCardType.ThreeListAndOne, CardType.PlaneWithWings],
  [RuleType.PlantTwo, TakeCardType.ThreeListAndTwo, CardType.PlaneWithWings],
  [RuleType.FourTwo, TakeCardType.FourAndTwo, CardType.FourWithTwo],
  [RuleType.Four2One, TakeCardType.FourAndOne, CardType.FourWithTwo],
  [RuleType.Bomb, TakeCardType.Bomb, CardType.FourOfAKind],
  [RuleType.KingBomb, TakeCardType.TwoKing, CardType.Rocket],
];
const serverCodes = playTypes.map(([local, , code]) => new Binder(local, code));
const ruleTypes = playTypes.map(([local, type]) => new Binder(local, type));

/** Where a number stands for several types, the first row wins. */
@AutoBind(ICardTypeConvert)
export class CardTypeConvert implements ICardTypeConvert {
  protected readonly binder: readonly Binder[] = serverCodes;

  toRemote(local: RuleType): number {
    const row = this.binder.find(row => row.local === local);
    if (!row) throw new Error('rule type is invailid ');
    return row.remote;
  }

  toLocal(remote: number): RuleType {
    return this.binder.find(row => row.remote === remote)?.local ?? RuleType.None;
  }
}

/** What a set of cards is. */
export class ExtraRule extends CardTypeConvert implements IRule {
  protected override readonly binder = ruleTypes;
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

function notImplemented(): never {
  throw new Error('Method not implemented.');
}

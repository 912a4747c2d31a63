import { AutoBind } from '../../framework';
import { TakeCardType } from '../../rules';
import type { ICardModel } from '../cards/interfaces';
import { ICardTypeConvert, type IRule, RuleType } from './interfaces';

class Binder {
  constructor(
    readonly local: RuleType,
    readonly remote: number,
  ) {}
}

/** The types of plays here, in the rules and at the server. The server does not tell planes, nor fours with two, apart. */
const playTypes: readonly [RuleType, TakeCardType, code: number][] = [
  [RuleType.None, TakeCardType.Invalid, 0],
  [RuleType.One, TakeCardType.One, 1],
  [RuleType.Two, TakeCardType.Two, 2],
  [RuleType.SequenceOne, TakeCardType.OneList, 3],
  [RuleType.SequenceTwo, TakeCardType.TwoList, 4],
  [RuleType.Three, TakeCardType.Three, 5],
  [RuleType.SequenceThree, TakeCardType.ThreeList, 6],
  [RuleType.ThreeOne, TakeCardType.ThreeAndOne, 7],
  [RuleType.ThreeTwo, TakeCardType.ThreeAndTwo, 8],
  [RuleType.PlantOne, TakeCardType.ThreeListAndOne, 9],
  [RuleType.PlantTwo, TakeCardType.ThreeListAndTwo, 9],
  [RuleType.FourTwo, TakeCardType.FourAndTwo, 10],
  [RuleType.Four2One, TakeCardType.FourAndOne, 10],
  [RuleType.Bomb, TakeCardType.Bomb, 11],
  [RuleType.KingBomb, TakeCardType.TwoKing, 12],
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

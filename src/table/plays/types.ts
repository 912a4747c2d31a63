import { AutoBind, objectMgr } from '../../framework';
import {
  type BaseCard,
  CardFactory,
  CardsCompositionInfo,
  CardTypes,
  CardValues,
  DDZRule,
} from '../../rules';
import { TakeCardType } from '../../rules/playTypes';
import type { ICardModel } from '../cards/interfaces';
import {
  ICardTypeConvert,
  IExtraConvert,
  type IRule,
  type IRuleCard,
  IRuleCardConvert,
  IRules,
  RuleType,
} from './interfaces';

class Binder {
  constructor(
    readonly local: RuleType,
    readonly remote: number,
  ) {}
}

/** Hand types here, in the rules and at the server. The server does not tell planes, nor fours with two, apart. */
const handTypes: readonly [RuleType, TakeCardType, code: number][] = [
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
const serverCodes = handTypes.map(([local, , code]) => new Binder(local, code));
const ruleTypes = handTypes.map(([local, type]) => new Binder(local, type));

/** Where a number stands for several hand types, the first row wins. */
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

@AutoBind(IExtraConvert)
export class ExtraConvert implements IExtraConvert {
  toTakeCardTypeInfo(models: ICardModel[]) {
    return DDZRule.getTakeCardsType(this.toComposition(models), true);
  }

  toComposition(models: ICardModel[]) {
    return new CardsCompositionInfo(this.toExtraModels(models));
  }

  toExtraModels(models: ICardModel[]) {
    return models.map(model => this.toExtraModel(model));
  }

  toExtraModel({ num, color }: ICardModel) {
    return num === CardValues.VALUE_JOKER_SMALL
      ? CardFactory.createByTypeAndId(CardTypes.JOKER, num + color - CardTypes.JOKER)
      : CardFactory.createByTypeAndId(color, num);
  }
}

@AutoBind(IRules)
export class ExtraRules implements IRules {
  isGreat(modelsA: ICardModel[], modelsB: ICardModel[]) {
    const convert = objectMgr.Single(IExtraConvert);
    return DDZRule.checkTakeCard2(convert.toComposition(modelsA), convert.toTakeCardTypeInfo(modelsB));
  }

  getRule(models: ICardModel[]) {
    const info = objectMgr.Single(IExtraConvert).toTakeCardTypeInfo(models);
    return new ExtraRule(info?.type ?? TakeCardType.Invalid);
  }

  GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]) {
    const convert = objectMgr.Single(IExtraConvert);
    DDZRule.clearLastIntelligentPrompt();
    const hand = convert.toExtraModels(selfModels);
    const target = convert.toTakeCardTypeInfo(targetModels);
    const hints = DDZRule.getPromptTakeCard(new CardsCompositionInfo(hand), target) ?? [];
    return hints.map(hint => this.toIndexes(hint, hand));
  }

  toIndexes(outputCards: BaseCard[], orgionCards: BaseCard[]) {
    return outputCards.map(card => orgionCards.findIndex(held => held.index === card.index));
  }
}

export class RuleCard implements IRuleCard {
  count = 1;

  constructor(
    public index: number,
    public num = 0,
  ) {}
}

@AutoBind(IRuleCardConvert)
export class RuleCardConvert implements IRuleCardConvert {
  convertToRuleCards(src: ICardModel[]) {
    const runs: RuleCard[] = [];
    src.forEach(({ num }, index) => {
      const last = runs.at(-1);
      if (last?.num === num) last.count++;
      else runs.push(new RuleCard(index, num));
    });
    return runs;
  }
}

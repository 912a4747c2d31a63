import { type IClearable, IModel, IProcesser } from '../../framework';
import type { BaseCard, TakeCardTypeInfo } from '../../rules/cards';
import type { CardsCompositionInfo } from '../../rules/composition';
import type { ICardModel, ICards, ICardsSelectModel } from '../cards/interfaces';

/** What a play is, as the table names it. Scene data hold these numbers. */
export enum RuleType {
  None,
  KingBomb,
  Bomb,
  Four2One,
  FourTwo,
  ThreeTwo,
  ThreeOne,
  PlantTwo,
  PlantOne,
  SequenceThree,
  SequenceTwo,
  SequenceOne,
  Three,
  Two,
  One,
}

// the rules for cards of the table

export abstract class IRule {
  abstract readonly level: number;
  abstract readonly type: RuleType;
  abstract set isStrictMode(v: boolean);
  abstract Is(src: ICardModel[]): boolean;
  abstract isGreat(src: ICardModel[], target: ICardModel[]): boolean;
  abstract SearchRuleOf(src: ICardModel[], target: ICardModel[]): number[][];
}

export abstract class IRules {
  /** Whether `modelsA` may be played on `modelsB`, which is empty for who leads. */
  abstract isGreat(modelsA: ICardModel[], modelsB: ICardModel[]): boolean;
  abstract getRule(models: ICardModel[]): IRule;
  /** The plays that beat the target, the best to offer first, as positions in the hand. */
  abstract GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]): number[][];
}

/** From cards of the table to those of the rules. */
export abstract class IExtraConvert {
  /** Nothing when the cards are no hand. */
  abstract toTakeCardTypeInfo(models: ICardModel[]): TakeCardTypeInfo | undefined;
  abstract toComposition(models: ICardModel[]): CardsCompositionInfo;
  abstract toExtraModels(models: ICardModel[]): BaseCard[];
  abstract toExtraModel(model: ICardModel): BaseCard;
}

/** Between the hand types of the table and the codes of the server. */
export abstract class ICardTypeConvert {
  abstract toRemote(local: RuleType): number;
  abstract toLocal(remote: number): RuleType;
}

/** Neighbouring cards of one value in a list: where they begin, and how many they are. */
export abstract class IRuleCard extends IModel {
  abstract index: number;
  abstract num: number;
  abstract count: number;
}

export abstract class IRuleCardConvert {
  abstract convertToRuleCards(src: ICardModel[]): IRuleCard[];
}

// the play to beat

export abstract class ITargetCardsModel implements IClearable {
  /** The latest play of another seat since the own one acted; empty when the own seat leads. */
  abstract readonly cards: ICardModel[];
  abstract setCards(cards: ICards): void;
  abstract Clear(): void;
}

/** Enables the play button while the selection beats the target. */
export abstract class ICompareBus extends IProcesser<ICardsSelectModel> {
  abstract UpdateTarget(cards: ICards): void;
}

// hints

export abstract class ICardTipBus implements IClearable {
  /** Whether the hand holds anything to play. */
  abstract readonly tipable: boolean;
  /** `Run`, if the player wants hints by themselves. */
  abstract AutoRun(): void;
  /** Selects the next hint. */
  abstract Run(): void;
  /** The hand or the target has changed. */
  abstract Clear(): void;
}

export abstract class IAutoCardTipModel extends IModel {
  /** Reads off while the player does not play himself. */
  abstract isAuto: boolean;
}

/** Plays the last hand by itself once it can go in one play. */
export abstract class IAutoOutCard {
  /** After each play and pass of anybody. */
  abstract TryRun(cards: ICards): void;
}

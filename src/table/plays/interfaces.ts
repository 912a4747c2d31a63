import { type IClearable, IModel, IProcesser } from '../../framework';
import type { BaseCard, CardsCompositionInfo, TakeCardTypeInfo } from '../../rules';
import { type IStateModel, IStateView } from '../../toolkit';
import { type ICardModel, type ICards, type ICardsSelectModel, ICardsView } from '../cards/interfaces';
import { ICardCountModel, type IToken, type ITokenView } from '../seats/interfaces';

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

export interface IRule {
  readonly level: number;
  readonly type: RuleType;
  set isStrictMode(v: boolean);
  Is(src: ICardModel[]): boolean;
  isGreat(src: ICardModel[], target: ICardModel[]): boolean;
  SearchRuleOf(src: ICardModel[], target: ICardModel[]): number[][];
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
  /** Nothing when the cards are no play. */
  abstract toTakeCardTypeInfo(models: ICardModel[]): TakeCardTypeInfo | undefined;
  abstract toComposition(models: ICardModel[]): CardsCompositionInfo;
  abstract toExtraModels(models: ICardModel[]): BaseCard[];
  abstract toExtraModel(model: ICardModel): BaseCard;
}

/** Between the types of plays at the table and the codes of the server. */
export abstract class ICardTypeConvert {
  abstract toRemote(local: RuleType): number;
  abstract toLocal(remote: number): RuleType;
}

/** Neighbouring cards of one value in a list: where they begin, and how many they are. */
export interface IRuleCard extends IModel {
  index: number;
  num: number;
  count: number;
}

export abstract class IRuleCardConvert {
  abstract convertToRuleCards(src: ICardModel[]): IRuleCard[];
}

// plays on the table

/** The latest play of a seat. */
export abstract class IOutCardsView extends ICardsView {}

/** Shows a play of any seat, with its sound. */
export abstract class IOutCardBus extends IProcesser<ICards> implements IClearable {
  abstract MuteProcess(modle: ICards): void;
  abstract Clear(): void;
}

export abstract class IOutCardSorter {
  /** The largest groups of equal value first. */
  abstract Sort(cards: ICardModel[]): ICardModel[];
}

export abstract class IOutCardCount extends ICardCountModel {}

/** How often each seat has played cards in this round. */
export abstract class IOutCardCountBus implements IClearable {
  abstract Inc(token: number): void;
  abstract Clear(): void;
  /** Nobody has played yet. */
  abstract isRunFirst(): boolean;
  abstract getCount(token: number): number;
}

// effects

/** Who played what: the state is a `RuleType`. */
export interface ICardsTypeModel extends IStateModel, IToken {
  id: number;
  state: RuleType;
}

export abstract class ICardsTypeView extends IStateView implements ITokenView {
  abstract get id(): number;
}

export abstract class ICardsTypeBus extends IProcesser<ICardsTypeModel> {}

// own play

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

/** Sends what the player decides; the table changes when the server has agreed. */
export abstract class IOutCardsTri {
  /** Plays the selected cards. */
  abstract Do(): void;
  abstract Pass(): void;
}

/** Has the last cards, five at most, go out by themselves once they can go in one play. */
export abstract class IAutoOutCard {
  /** After each play and pass of anybody. */
  abstract TryRun(cards: ICards): void;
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

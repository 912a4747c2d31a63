import { type IClearable, IModel, IProcesser } from '../../framework';
import type { BaseCard, CardsCompositionInfo, TakeCardTypeInfo } from '../../rules';
import { type IStateModel, IStateView } from '../../toolkit';
import { type ICardModel, type ICards, type ICardsSelectModel, ICardsView } from '../cards/interfaces';
import { ICardCountModel, type IToken, type ITokenView } from '../seats/interfaces';

/** Types of plays. Scene data contain these numbers. */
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

// rules

export interface IRule {
  readonly level: number;
  readonly type: RuleType;
  set isStrictMode(v: boolean);
  Is(src: ICardModel[]): boolean;
  isGreat(src: ICardModel[], target: ICardModel[]): boolean;
  SearchRuleOf(src: ICardModel[], target: ICardModel[]): number[][];
}

export abstract class IRules {
  /** Whether `modelsA` may be played on `modelsB`, which is empty for a lead. */
  abstract isGreat(modelsA: ICardModel[], modelsB: ICardModel[]): boolean;
  abstract getRule(models: ICardModel[]): IRule;
  /** The plays that beat the target, best hint first, as positions in the hand. */
  abstract GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]): number[][];
}

/** Converts card models to the types of the `rules` module. */
export abstract class IExtraConvert {
  /** Undefined if the cards do not form a play. */
  abstract toTakeCardTypeInfo(models: ICardModel[]): TakeCardTypeInfo | undefined;
  abstract toComposition(models: ICardModel[]): CardsCompositionInfo;
  abstract toExtraModels(models: ICardModel[]): BaseCard[];
  abstract toExtraModel(model: ICardModel): BaseCard;
}

/** Converts between `RuleType` and the server's codes for the types of plays. */
export abstract class ICardTypeConvert {
  abstract toRemote(local: RuleType): number;
  abstract toLocal(remote: number): RuleType;
}

/** A run of cards with the same value in a list. */
export interface IRuleCard extends IModel {
  /** Index of the first card. */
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

/** `Process` shows a play of any seat and announces it. */
export abstract class IOutCardBus extends IProcesser<ICards> implements IClearable {
  /** Shows a play without sound. */
  abstract MuteProcess(modle: ICards): void;
  abstract Clear(): void;
}

export abstract class IOutCardSorter {
  /** Puts the largest groups of equal value first. */
  abstract Sort(cards: ICardModel[]): ICardModel[];
}

export abstract class IOutCardCount extends ICardCountModel {}

/** Counts how often each seat has played cards in this round. Passes do not count. */
export abstract class IOutCardCountBus implements IClearable {
  abstract Inc(token: number): void;
  abstract Clear(): void;
  /** Whether nobody has played yet. */
  abstract isRunFirst(): boolean;
  abstract getCount(token: number): number;
}

// effects

/** The type of a seat's play. */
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
  /** The latest play of another seat since the own seat acted. Empty if the own seat leads. */
  abstract readonly cards: ICardModel[];
  abstract setCards(cards: ICards): void;
  abstract Clear(): void;
}

/** Enables the play button while the selection beats the target. */
export abstract class ICompareBus extends IProcesser<ICardsSelectModel> {
  abstract UpdateTarget(cards: ICards): void;
}

/** Sends the player's decision. The table changes only when the server has confirmed it. */
export abstract class IOutCardsTri {
  /** Plays the selected cards. */
  abstract Do(): void;
  abstract Pass(): void;
}

/** Plays the last cards automatically if there are at most five and they form a single play. */
export abstract class IAutoOutCard {
  /** To be called after every play or pass of any seat. */
  abstract TryRun(cards: ICards): void;
}

// hints

export abstract class ICardTipBus implements IClearable {
  /** Whether the hand contains a valid play. */
  abstract readonly tipable: boolean;
  /** Calls `Run` if the player has turned on automatic hints. */
  abstract AutoRun(): void;
  /** Selects the next hint. */
  abstract Run(): void;
  /** Discards the hints. Needed whenever the hand or the target has changed. */
  abstract Clear(): void;
}

export abstract class IAutoCardTipModel extends IModel {
  /** Always false while the server or the client plays for the player. */
  abstract isAuto: boolean;
}

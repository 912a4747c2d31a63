import { type IClearable, IModel, IProcesser } from '../../framework';
import type { BaseCard, CardsCompositionInfo, TakeCardTypeInfo } from '../../rules';
import { type IStateModel, IStateView } from '../../toolkit';
import { type ICardModel, type ICards, type ICardsSelectModel, ICardsView } from '../cards/interfaces';
import { ICardCountModel, type IToken, type ITokenView } from '../seats/interfaces';

export enum RuleType {
  None,
  KingBomb,
  Bomb,
  Four2One,
  FourTwo,
  ThreeTwo,
  ThreeOne,
  /** A plane with pairs as kickers. */
  PlantTwo,
  /** A plane with single cards as kickers. */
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
  /** Whether the play `modelsA` beats the play `modelsB`. For a lead, `modelsB` is empty. */
  abstract isGreat(modelsA: ICardModel[], modelsB: ICardModel[]): boolean;
  abstract getRule(models: ICardModel[]): IRule;
  /** Lists the plays in `selfModels` that beat `targetModels`, best first. Each play is a list of indexes. */
  abstract GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]): number[][];
}

/** Converts card models to the data types of the `rules` module. */
export abstract class IExtraConvert {
  /** Determines the type of a play. Returns undefined if the cards do not form a play. */
  abstract toTakeCardTypeInfo(models: ICardModel[]): TakeCardTypeInfo | undefined;
  abstract toComposition(models: ICardModel[]): CardsCompositionInfo;
  abstract toExtraModels(models: ICardModel[]): BaseCard[];
  abstract toExtraModel(model: ICardModel): BaseCard;
}

/** Converts `RuleType` to the server's codes and back. */
export abstract class ICardTypeConvert {
  abstract toRemote(local: RuleType): number;
  abstract toLocal(remote: number): RuleType;
}

/** Cards of equal rank that follow one another in a list. */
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

/** `Process` shows and announces a play. */
export abstract class IOutCardBus extends IProcesser<ICards> implements IClearable {
  /** Shows a play without sound. */
  abstract MuteProcess(modle: ICards): void;
  abstract Clear(): void;
}

export abstract class IOutCardSorter {
  /** Groups the cards of a play by rank, with the largest group first. */
  abstract Sort(cards: ICardModel[]): ICardModel[];
}

export abstract class IOutCardCount extends ICardCountModel {}

/** Counts the plays of each seat in this round. Passes do not count. */
export abstract class IOutCardCountBus implements IClearable {
  abstract Inc(token: number): void;
  abstract Clear(): void;
  /** Whether nobody has played any cards in this round yet. */
  abstract isRunFirst(): boolean;
  abstract getCount(token: number): number;
}

// effects of plays

/** The type of a seat's play. */
export interface ICardsTypeModel extends IStateModel, IToken {
  id: number;
  state: RuleType;
}

export abstract class ICardsTypeView extends IStateView implements ITokenView {
  abstract get id(): number;
}

export abstract class ICardsTypeBus extends IProcesser<ICardsTypeModel> {}

// the player's plays

export abstract class ITargetCardsModel implements IClearable {
  /** The play that the player has to beat. Empty if the player leads. */
  abstract readonly cards: ICardModel[];
  abstract setCards(cards: ICards): void;
  abstract Clear(): void;
}

/** `Process` enables the play button if the selected cards beat the play on the table. */
export abstract class ICompareBus extends IProcesser<ICardsSelectModel> {
  abstract UpdateTarget(cards: ICards): void;
}

/** Tells the server what the player plays, or that the player passes. */
export abstract class IOutCardsTri {
  /** Plays the selected cards. */
  abstract Do(): void;
  abstract Pass(): void;
}

/** Plays the player's remaining cards automatically if they form one valid play. */
export abstract class IAutoOutCard {
  /** Must be called whenever a seat has played or passed. */
  abstract TryRun(cards: ICards): void;
}

// hints

export abstract class ICardTipBus implements IClearable {
  /** Whether the player has cards that can be played in this turn. */
  abstract readonly tipable: boolean;
  /** Calls `Run` if the player has turned on automatic hints. */
  abstract AutoRun(): void;
  /** Selects the cards of the next hint. */
  abstract Run(): void;
  /** Selects cards that the server suggests. */
  abstract Suggest(cards: ICardModel[]): void;
  /** Must be called whenever the hand or the play to beat has changed. */
  abstract Clear(): void;
}

export abstract class IAutoCardTipModel extends IModel {
  /** Whether the player gets automatic hints. */
  abstract isAuto: boolean;
}

import { type IClearable, IModel, IProcesser } from '../../framework';
import type { BaseCard, CardsCompositionInfo, TakeCardTypeInfo } from '../../rules';
import { type IStateModel, IStateView } from '../../toolkit';
import { type ICardModel, type ICards, type ICardsSelectModel, ICardsView } from '../cards/interfaces';
import { ICardCountModel, type IToken, type ITokenView } from '../seats/interfaces';

/** Types of plays. `PlantOne` is a plane with single cards as kickers. `PlantTwo` is a plane with pairs. */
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
  /** Whether the play `modelsA` beats the play `modelsB`. For a lead, `modelsB` is empty. */
  abstract isGreat(modelsA: ICardModel[], modelsB: ICardModel[]): boolean;
  abstract getRule(models: ICardModel[]): IRule;
  /** Lists the plays in `selfModels` that beat `targetModels`, best first. Each play is a list of indexes. */
  abstract GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]): number[][];
}

/** Converts card models to the types of the `rules` module. */
export abstract class IExtraConvert {
  /** Determines the type of a play. Returns undefined if the cards do not form a play. */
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

/** Adjacent cards of the same value in a list. */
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

/** `Process` shows the play of a seat, and a voice announces it. */
export abstract class IOutCardBus extends IProcesser<ICards> implements IClearable {
  /** Shows a play without sound. */
  abstract MuteProcess(modle: ICards): void;
  abstract Clear(): void;
}

export abstract class IOutCardSorter {
  /** Sorts the cards of a play by value. The value that occurs most often comes first. */
  abstract Sort(cards: ICardModel[]): ICardModel[];
}

export abstract class IOutCardCount extends ICardCountModel {}

/** Counts the plays of each seat in this round. Passes do not count. */
export abstract class IOutCardCountBus implements IClearable {
  abstract Inc(token: number): void;
  abstract Clear(): void;
  /** Whether no seat has played any cards in this round yet. */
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

/** Sends the player's plays and passes. The table only changes when the server has confirmed the play. */
export abstract class IOutCardsTri {
  /** Plays the selected cards. */
  abstract Do(): void;
  abstract Pass(): void;
}

/** Plays the player's last cards automatically if they form a single play of at most five cards. */
export abstract class IAutoOutCard {
  /** Must be called whenever a seat has played or passed. */
  abstract TryRun(cards: ICards): void;
}

// hints

export abstract class ICardTipBus implements IClearable {
  /** Whether the player's hand contains a play that is valid in this turn. */
  abstract readonly tipable: boolean;
  /** Calls `Run` if the player has turned on automatic hints. */
  abstract AutoRun(): void;
  /** Selects the cards of the next hint. */
  abstract Run(): void;
  /** Selects cards that the server suggests, unless the player has selected others since the request. */
  abstract Suggest(cards: ICardModel[]): void;
  /** Clears the cached hints. Must be called whenever the hand or the play to beat has changed. */
  abstract Clear(): void;
}

export abstract class IAutoCardTipModel extends IModel {
  /** Whether the player gets automatic hints. Always false while the server or the client plays for them. */
  abstract isAuto: boolean;
}

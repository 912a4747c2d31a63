import type { Point } from '../../engine';
import {
  type IClearable,
  ICollectionView,
  IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  type IRemoveable,
  IViewModel,
} from '../../framework';
import type { proto } from '../../protocol';
import type { IAnimView, IStateView } from '../../toolkit';
import { IToken, type ITokenView } from '../seats/interfaces';

// cards

/** Of both jokers, too: they have one value. */
export enum Suit {
  Diamonds,
  Clubs,
  Hearts,
  Spades,
  SmallJoker,
  BigJoker,
}

/** How the face of a card is laid out. */
export enum CardLayout {
  Normal,
  Joker,
}

/** A card is its value and its suit; equal ones are the same card. */
export abstract class ICardModel extends IModel {
  /** 0 to 12 for 3 to 10, J, Q, K, A, 2; 13 for both jokers. */
  abstract num: number;
  /** A `Suit`. */
  abstract color: number;
}

export interface ICardView extends IViewModel {
  /** The card's place in its list. */
  id: number;
  set num(face: string);
  set color(suit: string);
  set state(v: CardLayout);
}

export abstract class ICardBus {
  /** Sorts the strongest card first. */
  abstract Compare(a: ICardModel, b: ICardModel): number;
  abstract Equal(a: ICardModel, b: ICardModel): boolean;
}

export abstract class ICardViewBus extends IProcesser1<ICardModel, ICardView> {
  /** The value of the jokers. */
  abstract getMaxNum(): number;
  /** "3" to "2", or "JOKER". */
  abstract getNumName(num: number): string;
}

/** Where a card can be touched. Points are in the world. */
export interface IBoundaryView extends IViewModel {
  readonly min: Point;
  readonly max: Point;
  isInside(touchWorldPos: Point): boolean;
}

export abstract class IBoundaryBus {
  abstract PointIn(worldPos: Point, view: IBoundaryView): boolean;
}

// lists of cards

/** The cards of one place at the table: a hand, a play, the bottom cards. */
export abstract class ICards extends IToken {
  abstract cards: ICardModel[];
}

/** Cards that the server may still keep secret. */
export type MaybeCards = IToken & Partial<ICards>;

export abstract class ICardsView
  extends ICollectionView<ICardView>
  implements ITokenView, INewable<ICardView>, IRemoveable<number>, IClearable
{
  abstract get id(): number;
  abstract New(): ICardView;
  abstract Add(item: ICardView): void;
  /** Takes away the card with this id. */
  abstract Remove(id: number): void;
  abstract Clear(): void;
}

/** The hand that a seat still held at the end. */
export abstract class IShowCardsView extends ICardsView {}

export abstract class ICardsBus extends IProcesser<ICards> {
  /** Sorts the list itself, the strongest card first. */
  abstract Sort(list: ICardModel[]): void;
  /** Empties every list but the strip of bottom cards. */
  abstract Clear(): void;
  /** Empties the strip as well. */
  abstract ClearLast(): void;
}

/** Paints a list into its view. */
export abstract class ICardsViewBus extends IProcesser1<ICards, ICardsView> {}

// own hand

export abstract class IOwnCardsViewAnimBus {
  /** Whether a hand is dealt card by card. */
  abstract readonly isPlayAnim: boolean;
  /** How far the round is, as in `GameState`. */
  abstract setGameState(state: number): void;
}

/** The two rows of the own hand, as lists of card ids. */
export type CardRows = readonly [upper: readonly number[], lower: readonly number[]];

export abstract class ICardViewSortBus {
  abstract getDevided(): number;
  abstract Update(): void;
  abstract Remove(id: number): void;
  abstract getIndexs(): CardRows;
}

// selection

/** The own hand. A card's id is its place in `ownCards`, which keeps the cards played. */
export abstract class ICardsSelectModel extends IModel {
  abstract selectedCardIds: number[];
  abstract ownCardsIds: number[];
  abstract ownCards: ICardModel[];
}

export interface ICardSelectView extends IViewModel {
  get id(): number;
  get boundary(): IBoundaryView;
  /** Highlighted. */
  isSelected: boolean;
  /** Raised. */
  isApplyed: boolean;
}

export abstract class ICardsSelectView
  extends ICollectionView<ICardSelectView>
  implements IRemoveable<number>, IClearable
{
  abstract Remove(id: number): void;
  abstract Clear(): void;
}

export abstract class ICardSelectBus {
  /** Takes a new own hand; lists of other places change nothing. */
  abstract UpdateOwnCards(cards: ICards): void;
  abstract ClearView(): void;
  /** Takes the cards of an own play out of the hand. */
  abstract ClearSelectedCards(cards: ICards): void;
  abstract takeSelectCards(): ICards;
  abstract takeHandCards(): ICardModel[];
  abstract LoadSelectIndex(cards: ICardModel[]): void;
}

export abstract class ICardSelectTri {
  /** Shows the selection as it now is, and checks the play button. */
  abstract Apply(): void;
  /** Selects a card, or lets it go. */
  abstract Do(id: number): void;
}

/** `Process` raises the selected cards. */
export abstract class ICardsSelectViewBus extends IProcesser<ICardsSelectModel> {
  /** Highlights them. */
  abstract Preview(model: ICardsSelectModel): void;
}

export abstract class IDragSelectAutoTip {
  /** Narrows what a drag has selected to one play. `orgion` was selected before. */
  abstract Apply(orgion: number[]): void;
}

/** One touch of the own hand, in points of the world. */
export abstract class IDragSelectTri {
  abstract Start(worldPos: Point): void;
  abstract Run(worldPos: Point): void;
  abstract Apply(): void;
}

// bottom cards

export abstract class ILastCardsModel extends IModel {
  abstract models: ICardModel[];
  /** Where they are in the landlord's own hand, while that is painted. */
  abstract modelIds: number[];
}

/** `Process` shows the bottom cards of a deal: face up if the server has sent them. */
export abstract class ILastCardBus extends IProcesser<MaybeCards> {
  /** Puts them down face down. */
  abstract UpdateLastCard(modle: ICards): void;
}

/** Takes the bottom cards into the own hand when this seat, the landlord's, is the own one. */
export abstract class IMasterCardsBus extends IProcesser<IToken> {}

export abstract class ILastCardAnimBus implements IClearable {
  abstract Clear(): void;
  /** Turns the cards, then moves them to their strip. */
  abstract Play(): void;
  abstract Show(): void;
  abstract PlayEnd(): void;
  /** They have been turned in this round. */
  abstract isShowed(): boolean;
  /** The player had not seen them before they were played. */
  abstract wereSecret(): boolean;
}

export abstract class ILastCardAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Clear(): void;
  abstract Play(): void;
  abstract Show(): void;
  abstract PlayEnd(): void;
}

// card counter

/** How the count of a value is written. */
export enum CountState {
  Some,
  AllFour,
  None,
}

/** How many cards of a value are left. Values are the server's: 3 to 10, J 11 to A 14, 2 15, the jokers 16 and 17. */
export interface IRecorderItem extends IModel {
  point: number;
  count: number;
}

export interface IRecorder extends IModel {
  datas: IRecorderItem[];
}

export abstract class IRecorderConvert {
  abstract toModel(proto?: proto.LeftCard): IRecorder | undefined;
}

export abstract class IRecorderBus extends IProcesser<IRecorder | undefined> {
  /** Shows the panel, or hides it; without a counter it stays hidden. */
  abstract openRecorderView(b: boolean): void;
  abstract getViewActivity(): boolean;
  /** From now on the player may open the panel himself. */
  abstract open(): void;
  abstract close(): void;
  abstract canOpen(): boolean;
}

export abstract class IRecorderView extends IViewModel {
  abstract set itemDatas(v: IRecorderItem[]);
  abstract set viewActivity(v: boolean);
  abstract get activity(): boolean;
}

export interface IRecorderItemView extends IViewModel {
  set recorderPoint(v: number);
  set recorderCount(v: string);
  get labelState(): IStateView;
}

export abstract class IRecordItemBus extends IProcesser1<IRecorderItem, IRecorderItemView> {}

// card looker

/** How many looks at the bottom cards the player owns. */
export abstract class ICardLookerBus extends IProcesser<number> {}

export abstract class ICardLookerView extends IViewModel {
  abstract set count(v: string);
}

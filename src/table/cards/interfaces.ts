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

/** The jokers share one value, so each has a suit of its own. */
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

/** A card, identified by its value and its suit. */
export abstract class ICardModel extends IModel {
  /** 0 to 12 stand for 3 to 10, J, Q, K, A and 2; 13 stands for both jokers. */
  abstract num: number;
  /** A `Suit`. */
  abstract color: number;
}

export interface ICardView extends IViewModel {
  /** Index of the card in its list. */
  id: number;
  set num(face: string);
  set color(suit: string);
  set state(v: CardLayout);
}

export abstract class ICardBus {
  /** Comparator for `Array.sort`, strongest card first. */
  abstract Compare(a: ICardModel, b: ICardModel): number;
  abstract Equal(a: ICardModel, b: ICardModel): boolean;
}

export abstract class ICardViewBus extends IProcesser1<ICardModel, ICardView> {
  /** The `num` of the jokers. */
  abstract getMaxNum(): number;
  /** The name of a value, from "3" to "2", or "JOKER". */
  abstract getNumName(num: number): string;
}

/** Touch area of a card, in world coordinates. */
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
  /** Removes the card with this id. */
  abstract Remove(id: number): void;
  abstract Clear(): void;
}

/** A seat's remaining hand, revealed at the end of the round. */
export abstract class IShowCardsView extends ICardsView {}

export abstract class ICardsBus extends IProcesser<ICards> {
  /** Sorts the list in place, strongest card first. */
  abstract Sort(list: ICardModel[]): void;
  /** Empties every list except the strip of bottom cards. */
  abstract Clear(): void;
  /** Empties every list, including the strip. */
  abstract ClearLast(): void;
}

/** Renders a list into its view. */
export abstract class ICardsViewBus extends IProcesser1<ICards, ICardsView> {}

// own hand

export abstract class IOwnCardsViewAnimBus {
  /** Whether a hand is dealt card by card. */
  abstract readonly isPlayAnim: boolean;
  /** Takes a `GameState`. */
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

/** The own hand. A card's id is its index in `ownCards`, which still contains the cards already played. */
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
  /** Sets the own hand. Cards of other places are ignored. */
  abstract UpdateOwnCards(cards: ICards): void;
  abstract ClearView(): void;
  /** Removes the cards of an own play from the hand. Plays of other seats are ignored. */
  abstract ClearSelectedCards(cards: ICards): void;
  abstract takeSelectCards(): ICards;
  abstract takeHandCards(): ICardModel[];
  abstract LoadSelectIndex(cards: ICardModel[]): void;
}

export abstract class ICardSelectTri {
  /** Shows the current selection and updates the play button. */
  abstract Apply(): void;
  /** Selects or deselects a card. */
  abstract Do(id: number): void;
}

/** `Process` raises the selected cards. */
export abstract class ICardsSelectViewBus extends IProcesser<ICardsSelectModel> {
  /** Highlights the selected cards. */
  abstract Preview(model: ICardsSelectModel): void;
}

export abstract class IDragSelectAutoTip {
  /** Narrows the selection after a drag to one play. `orgion` is the selection before the drag. */
  abstract Apply(orgion: number[]): void;
}

/** Handles a touch on the own hand from start to end, in world coordinates. */
export abstract class IDragSelectTri {
  abstract Start(worldPos: Point): void;
  abstract Run(worldPos: Point): void;
  abstract Apply(): void;
}

// bottom cards

export abstract class ILastCardsModel extends IModel {
  /** Empty while the bottom cards are secret. */
  abstract models: ICardModel[];
  /** Their ids in the own hand. Set only while the hand is rendered with the bottom cards added. */
  abstract modelIds: number[];
}

/** `Process` shows the bottom cards of a deal, face up if the server has sent them. */
export abstract class ILastCardBus extends IProcesser<MaybeCards> {
  /** Replaces the bottom cards without turning them over. */
  abstract UpdateLastCard(modle: ICards): void;
}

/** Takes the landlord's seat, and adds the bottom cards to the own hand if that is the own seat. */
export abstract class IMasterCardsBus extends IProcesser<IToken> {}

export abstract class ILastCardAnimBus implements IClearable {
  abstract Clear(): void;
  /** Turns the cards over, then moves them to the strip. */
  abstract Play(): void;
  /** Turns the cards over, unless they already are. */
  abstract Show(): void;
  /** Shows the final state at once. */
  abstract PlayEnd(): void;
  /** Whether the cards have been turned over in this round. */
  abstract isShowed(): boolean;
  /** Whether the player had not seen the cards before `Play`. */
  abstract wereSecret(): boolean;
}

export abstract class ILastCardAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Clear(): void;
  abstract Play(): void;
  abstract Show(): void;
  abstract PlayEnd(): void;
}

// card counter

/** Appearance of a count in the card counter. */
export enum CountState {
  Some,
  AllFour,
  None,
}

/**
 * How many cards of one value are left. `point` is the server's number for the value: 3 to 14 for 3 to A,
 * 15 for 2, 16 and 17 for the jokers.
 */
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
  /** Shows or hides the panel. It stays hidden if the player has no card counter left. */
  abstract openRecorderView(b: boolean): void;
  abstract getViewActivity(): boolean;
  /** Allows the player to open the panel. */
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

/** Shows how many card lookers the player owns. Each one reveals the bottom cards of a deal early. */
export abstract class ICardLookerBus extends IProcesser<number> {}

export abstract class ICardLookerView extends IViewModel {
  abstract set count(v: string);
}

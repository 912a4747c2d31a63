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

/** The suits in card models. Each joker has a suit of its own; in messages, both jokers share one. */
export enum Suit {
  Diamonds,
  Clubs,
  Hearts,
  Spades,
  SmallJoker,
  BigJoker,
}

export enum CardLayout {
  Normal,
  Joker,
}

export abstract class ICardModel extends IModel {
  /** The rank: 0 for a 3, up to 11 for an ace, 12 for a 2, 13 for either joker. */
  abstract num: number;
  /** The suit, a member of `Suit`. */
  abstract color: number;
}

export interface ICardView extends IViewModel {
  /** Index of the card in the list that contains it. */
  id: number;
  set num(face: string);
  set color(suit: string);
  set state(v: CardLayout);
}

export abstract class ICardBus {
  /** Comparator for `Array.sort` that puts the strongest card first. */
  abstract Compare(a: ICardModel, b: ICardModel): number;
  abstract Equal(a: ICardModel, b: ICardModel): boolean;
  abstract Includes(list: readonly ICardModel[], card: ICardModel): boolean;
}

export abstract class ICardViewBus extends IProcesser1<ICardModel, ICardView> {
  /** Returns the highest rank. Both jokers have this rank. */
  abstract getMaxNum(): number;
  /** Returns the text for a rank, such as "10", "K" or "JOKER". */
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

/** Cards at one `Place`, such as a player's hand or the bottom cards. */
export abstract class ICards extends IToken {
  abstract cards: ICardModel[];
}

/** Like `ICards`, but without `cards` while the server keeps the cards secret. */
export type MaybeCards = IToken & Partial<ICards>;

export abstract class ICardsView
  extends ICollectionView<ICardView>
  implements ITokenView, INewable<ICardView>, IRemoveable<number>, IClearable
{
  abstract get id(): number;
  abstract New(): ICardView;
  abstract Add(item: ICardView): void;
  abstract Remove(id: number): void;
  abstract Clear(): void;
}

/** A hand that is revealed at the end of a round. */
export abstract class IShowCardsView extends ICardsView {}

export abstract class ICardsBus extends IProcesser<ICards> {
  /** Sorts the list in place, with the strongest card first. */
  abstract Sort(list: ICardModel[]): void;
  /** Clears the player's hand and the large bottom cards, but not the small ones at the top of the screen. */
  abstract Clear(): void;
  /** Clears the player's hand and all bottom cards. */
  abstract ClearLast(): void;
}

export abstract class ICardsViewBus extends IProcesser1<ICards, ICardsView> {}

// the player's hand

export abstract class IOwnCardsViewAnimBus {
  /** Whether a new hand appears card by card. */
  abstract readonly isPlayAnim: boolean;
  /** Whether the bidding has begun. */
  abstract readonly isDealt: boolean;
  /** Sets the phase of the round, a member of `GameState`. */
  abstract setGameState(state: number): void;
}

/** The ids of the cards in the two rows of the player's hand. */
export type CardRows = readonly [upper: readonly number[], lower: readonly number[]];

export abstract class ICardViewSortBus {
  abstract getDevided(): number;
  abstract Update(): void;
  abstract Remove(id: number): void;
  abstract getIndexs(): CardRows;
}

// selection

/** The player's hand and the selected cards. The id of a card is its index in `ownCards`. */
export abstract class ICardsSelectModel extends IModel {
  abstract selectedCardIds: number[];
  /** Ids of the cards that the player still holds. */
  abstract ownCardsIds: number[];
  /** All cards that the player has received, including those already played. */
  abstract ownCards: ICardModel[];
}

export interface ICardSelectView extends IViewModel {
  get id(): number;
  get boundary(): IBoundaryView;
  /** Whether the card is highlighted. */
  isSelected: boolean;
  /** Whether the card is raised. */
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
  /** Replaces the player's hand with these cards if they belong to the player's seat. */
  abstract UpdateOwnCards(cards: ICards): void;
  abstract ClearView(): void;
  /** Removes a play from the player's hand. Ignores the plays of other players. */
  abstract ClearSelectedCards(cards: ICards): void;
  abstract takeSelectCards(): ICards;
  abstract takeHandCards(): ICardModel[];
  /** Selects the given cards, except those that the player no longer holds. */
  abstract LoadSelectIndex(cards: ICardModel[]): void;
}

export abstract class ICardSelectTri {
  /** Raises the selected cards. Enables the play button if they are a valid play. */
  abstract Apply(): void;
  /** Selects a card, or deselects it if it is already selected. */
  abstract Do(id: number): void;
}

/** `Process` raises the selected cards. */
export abstract class ICardsSelectViewBus extends IProcesser<ICardsSelectModel> {
  /** Highlights the selected cards. */
  abstract Preview(model: ICardsSelectModel): void;
}

export abstract class IDragSelectAutoTip {
  /** Must be called after a drag. `orgion` is the selection before the drag. */
  abstract Apply(orgion: number[]): void;
}

/** Handles touches on the player's cards. `finger` identifies the touch. */
export abstract class IDragSelectTri {
  abstract Start(worldPos: Point, finger?: number): void;
  abstract Run(worldPos: Point, finger?: number): void;
  abstract Apply(finger?: number): void;
  /** Cancels all touches, but keeps the current selection. */
  abstract Cancel(): void;
}

// bottom cards

export abstract class ILastCardsModel extends IModel {
  /** Empty while the server keeps the bottom cards secret. */
  abstract models: ICardModel[];
  /** Ids of the bottom cards that are being added to the player's hand. */
  abstract modelIds: number[];
}

/** `Process` shows the bottom cards of a new deal. */
export abstract class ILastCardBus extends IProcesser<MaybeCards> {
  /** Replaces the bottom cards without an animation. */
  abstract UpdateLastCard(modle: ICards): void;
}

/** `Process` adds the bottom cards to the player's hand if the player is the landlord. */
export abstract class IMasterCardsBus extends IProcesser<IToken> {}

export abstract class ILastCardAnimBus implements IClearable {
  abstract Clear(): void;
  /** Turns the bottom cards over, then shrinks them to a small strip. */
  abstract Play(): void;
  /** Turns the bottom cards over if they are still face down. */
  abstract Show(): void;
  /** Shows the small strip of bottom cards without an animation. */
  abstract PlayEnd(): void;
  /** Whether the bottom cards have been turned over in this round. */
  abstract isShowed(): boolean;
  /** Whether the bottom cards were still face down when `Play` was called. */
  abstract wereSecret(): boolean;
}

export abstract class ILastCardAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Clear(): void;
  abstract Play(): void;
  abstract Show(): void;
  abstract PlayEnd(): void;
}

// card counter

/** How many cards of one rank are unseen. */
export enum CountState {
  Some,
  AllFour,
  None,
}

/** The number of cards of one rank that the player has not seen yet. */
export interface IRecorderItem extends IModel {
  /** The rank: 3 for a 3, up to 14 for an ace, 15 for a 2, 16 and 17 for the jokers. */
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
  /** Shows or hides the card counter. It stays hidden if the player does not own one. */
  abstract openRecorderView(b: boolean): void;
  abstract getViewActivity(): boolean;
  /** Allows the player to open the card counter. */
  abstract open(): void;
  /** Prevents the player from opening the card counter. An open card counter stays open. */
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

// peek item

/** Shows how many peek items the player owns. */
export abstract class ICardLookerBus extends IProcesser<number> {}

export abstract class ICardLookerView extends IViewModel {
  abstract set count(v: string);
}

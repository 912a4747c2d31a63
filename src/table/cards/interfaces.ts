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

/** Card suits. The two jokers have the same value and are distinguished by their suits. */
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

/** A card, identified by its value and its suit. */
export abstract class ICardModel extends IModel {
  /** The value: 0 for a 3, 1 for a 4, up to 11 for an ace. A 2 is 12, and both jokers are 13. */
  abstract num: number;
  /** The suit, a member of `Suit`. */
  abstract color: number;
}

export interface ICardView extends IViewModel {
  /** Index of the card in the `ICardsView` that displays the card. */
  id: number;
  set num(face: string);
  set color(suit: string);
  set state(v: CardLayout);
}

export abstract class ICardBus {
  /** Comparator for `Array.sort` that puts the strongest card first. */
  abstract Compare(a: ICardModel, b: ICardModel): number;
  abstract Equal(a: ICardModel, b: ICardModel): boolean;
}

export abstract class ICardViewBus extends IProcesser1<ICardModel, ICardView> {
  /** The value of the jokers, which is the highest card value. */
  abstract getMaxNum(): number;
  /** The name printed on cards of this value: "3" to "10", "J", "Q", "K", "A", "2" or "JOKER". */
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

/** Cards at one `Place` of the table, such as a hand, a play or the bottom cards. */
export abstract class ICards extends IToken {
  abstract cards: ICardModel[];
}

/** Cards at one `Place`. While the server keeps the cards secret, the field `cards` is missing. */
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

/** The cards that a player still holds at the end of the round. They are revealed to everybody. */
export abstract class IShowCardsView extends ICardsView {}

export abstract class ICardsBus extends IProcesser<ICards> {
  /** Sorts the list in place, with the strongest card first. */
  abstract Sort(list: ICardModel[]): void;
  /** Clears every list of cards except the small strip of bottom cards. */
  abstract Clear(): void;
  /** Clears every list of cards, including the small strip of bottom cards. */
  abstract ClearLast(): void;
}

/** Displays a list of cards in a view. */
export abstract class ICardsViewBus extends IProcesser1<ICards, ICardsView> {}

// the player's hand

export abstract class IOwnCardsViewAnimBus {
  /** Whether a new hand appears card by card. */
  abstract readonly isPlayAnim: boolean;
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
  /** Whether the card is highlighted. A selected card is highlighted as soon as the finger touches it. */
  isSelected: boolean;
  /** Whether the card is raised. A selected card is raised when the finger is lifted. */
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
  /** Replaces the player's hand with these cards. Does nothing if the cards belong to another `Place`. */
  abstract UpdateOwnCards(cards: ICards): void;
  abstract ClearView(): void;
  /** Removes played cards from the player's hand. Does nothing if another seat has played the cards. */
  abstract ClearSelectedCards(cards: ICards): void;
  abstract takeSelectCards(): ICards;
  abstract takeHandCards(): ICardModel[];
  /** Selects the given cards, except cards that have already been played. */
  abstract LoadSelectIndex(cards: ICardModel[]): void;
}

export abstract class ICardSelectTri {
  /** Raises the selected cards. Enables the play button if these cards are a valid play. */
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
  /** After a drag, reduces the selection to a single play. `orgion` is the selection before the drag. */
  abstract Apply(orgion: number[]): void;
}

/** Handles a touch on the player's hand, from the first contact until the finger is lifted. */
export abstract class IDragSelectTri {
  abstract Start(worldPos: Point): void;
  abstract Run(worldPos: Point): void;
  abstract Apply(): void;
}

// bottom cards

export abstract class ILastCardsModel extends IModel {
  /** The bottom cards. Empty while the server keeps the cards secret. */
  abstract models: ICardModel[];
  /** Ids of the bottom cards in the player's hand. Only set while `IMasterCardsBus` adds these cards. */
  abstract modelIds: number[];
}

/** `Process` shows the bottom cards of a new deal, face up if the server has revealed them. */
export abstract class ILastCardBus extends IProcesser<MaybeCards> {
  /** Replaces the bottom cards without an animation. */
  abstract UpdateLastCard(modle: ICards): void;
}

/** `Process` takes the landlord's seat. If the player is the landlord, their hand gets the bottom cards. */
export abstract class IMasterCardsBus extends IProcesser<IToken> {}

export abstract class ILastCardAnimBus implements IClearable {
  abstract Clear(): void;
  /** Turns the bottom cards over, then shrinks them to a small strip. */
  abstract Play(): void;
  /** Turns the bottom cards over if they are still face down. */
  abstract Show(): void;
  /** Shows the small strip of bottom cards immediately, without an animation. */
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

/** How many cards of a value are unseen. Determines the colour of the number in the card counter. */
export enum CountState {
  Some,
  AllFour,
  None,
}

/** The number of cards of one value that the player has not seen yet. */
export interface IRecorderItem extends IModel {
  /** The server's code for a value: 3 for a 3, up to 14 for an ace. A 2 is 15, and the jokers 16 and 17. */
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
  /** Shows or hides the card counter, which stays hidden if the player does not own one. */
  abstract openRecorderView(b: boolean): void;
  abstract getViewActivity(): boolean;
  /** Allows the player to open the card counter from now on. */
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

/** Shows how many peek items the player owns. A peek item reveals the bottom cards during the bidding. */
export abstract class ICardLookerBus extends IProcesser<number> {}

export abstract class ICardLookerView extends IViewModel {
  abstract set count(v: string);
}

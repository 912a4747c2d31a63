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

/** Card suits. Both jokers have the same value, so each has its own suit to tell them apart. */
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
  /** The value, from 0 for a 3 to 11 for an ace, 12 for a 2, and 13 for either joker. */
  abstract num: number;
  /** The suit, a member of `Suit`. */
  abstract color: number;
}

export interface ICardView extends IViewModel {
  /** Index of the card in the `ICardsView` that displays it. */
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
  /** The highest value of `num`, which both jokers have. */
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

/** Cards at one `Place`. The field `cards` is missing while the server keeps them secret. */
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

/** A seat's remaining hand, revealed at the end of the round. */
export abstract class IShowCardsView extends ICardsView {}

export abstract class ICardsBus extends IProcesser<ICards> {
  /** Sorts the list in place, strongest card first. */
  abstract Sort(list: ICardModel[]): void;
  /** Clears every list of cards except the small strip of bottom cards. */
  abstract Clear(): void;
  /** Clears every list of cards, including the small strip of bottom cards. */
  abstract ClearLast(): void;
}

/** Renders a list of cards into a view. */
export abstract class ICardsViewBus extends IProcesser1<ICards, ICardsView> {}

// the player's hand

export abstract class IOwnCardsViewAnimBus {
  /** Whether a new hand appears card by card. */
  abstract readonly isPlayAnim: boolean;
  /** Sets the phase of the round, which is a `GameState`. */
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
  /** Whether the card is highlighted, as a preview while the finger is down. */
  isSelected: boolean;
  /** Whether the card is raised, which marks it as selected. */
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
  /** Replaces the player's hand. Ignores cards at any other place. */
  abstract UpdateOwnCards(cards: ICards): void;
  abstract ClearView(): void;
  /** After a play by the player, removes the played cards from the hand. Ignores plays by other seats. */
  abstract ClearSelectedCards(cards: ICards): void;
  abstract takeSelectCards(): ICards;
  abstract takeHandCards(): ICardModel[];
  /** Selects the given cards, except cards that have already been played. */
  abstract LoadSelectIndex(cards: ICardModel[]): void;
}

export abstract class ICardSelectTri {
  /** Raises the selected cards, and enables the play button if they form a valid play. */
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
  /** Ids of the bottom cards in the player's hand. Empty except while `IMasterCardsBus` adds these cards. */
  abstract modelIds: number[];
}

/** `Process` shows the bottom cards of a new deal, face up if the server has revealed them. */
export abstract class ILastCardBus extends IProcesser<MaybeCards> {
  /** Replaces the bottom cards without an animation. */
  abstract UpdateLastCard(modle: ICards): void;
}

/** `Process` receives the landlord's seat. If the player is the landlord, the bottom cards join the hand. */
export abstract class IMasterCardsBus extends IProcesser<IToken> {}

export abstract class ILastCardAnimBus implements IClearable {
  abstract Clear(): void;
  /** Turns the bottom cards over, then shrinks them to a small strip. */
  abstract Play(): void;
  /** Turns the bottom cards over if they are still face down. */
  abstract Show(): void;
  /** Shows the small strip at once, without an animation. */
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

/** The state of a number in the card counter, which determines the number's colour. */
export enum CountState {
  Some,
  AllFour,
  None,
}

/** The number of cards of one value that the player has not seen yet. */
export interface IRecorderItem extends IModel {
  /** The server's code for the value: 3 to 14 for 3 to A, 15 for a 2, 16 and 17 for the jokers. */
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
  /** Shows or hides the panel. The panel stays hidden if the player has no card counter left. */
  abstract openRecorderView(b: boolean): void;
  abstract getViewActivity(): boolean;
  /** Allows the player to open the panel from now on. */
  abstract open(): void;
  /** Prevents the player from opening the panel. An open panel stays open. */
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

/** Shows how many peek items the player owns. A peek item reveals the bottom cards before the bidding. */
export abstract class ICardLookerBus extends IProcesser<number> {}

export abstract class ICardLookerView extends IViewModel {
  abstract set count(v: string);
}

import type { SceneNode } from '../../engine';
import {
  type IClearable,
  ICollection,
  type IId,
  IModel,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../../framework';
import type { proto } from '../../protocol';
import { IActivableView, type IAnimView, type IStateView } from '../../toolkit';

// places at the table

/** Places at the table, from the player's point of view. */
export enum Place {
  Nobody = -1,
  Own,
  /** The next seat in turn, on the right. */
  Next,
  Previous,
  /** The large bottom cards in the middle of the table. */
  BottomCards,
  /** The strip in the corner of the table that shows the bottom cards. */
  BottomStrip,
}

/** Anything that belongs to a `Place`. */
export abstract class IToken extends IModel {
  abstract id: number;
}

export interface ITokenView extends IViewModel, IToken {
  get id(): number;
}

export abstract class ITokenViewBus {
  /** Returns the `Place` that a node belongs to. */
  abstract getToken(node: SceneNode): Place;
}

export abstract class IOwnTokenBus {
  /** Whether `x` (a model or a view) belongs to the player's own seat. */
  abstract Test(x: IId): boolean;
}

/** Finds neighbouring seats. Accepts `Place` values as well as the server's seat numbers. */
export abstract class ITokenTaker {
  abstract Next(current: number): number;
  abstract Previous(current: number): number;
}

/** The number of players at a table, and the ids of the places where the bottom cards are shown. */
export abstract class IConfig extends IModel {
  abstract readonly maxPlayer: number;
  abstract readonly lastCardId: Place;
  abstract readonly lastSmallCardId: Place;
}

// player data

export abstract class IUserModle extends IModel {
  name?: string;
  headUrl?: string;
  /** In yuan. */
  money?: number;
}

export abstract class IUserView extends IViewModel {
  abstract set name(v: string);
  abstract set headUrl(v: string);
  abstract set money(v: string);
}

/** Updates every view that shows the player's name, avatar or balance. */
export abstract class IUserBus extends IProcesser<IUserModle> {}

export abstract class IUserViewBus extends IProcesser1<IUserModle, IUserView> {
  /** Shortens long names. */
  abstract formatName(name: string): string;
}

/** The signed-in player. */
export abstract class IOwnUserModel extends IModel {
  /** The player's id on the server. */
  userId?: number;
  /** The `info` object from the player's entry in `IPlayersModel`, not a copy. */
  abstract userInfo: IUserModle;
  /** Number of gold ingots, despite the name. */
  diamond?: number;
}

/** `Process` replaces all of the player's data. */
export abstract class IOwnUserBus extends IProcesser<IOwnUserModel> {
  /** Updates name, avatar and money, and refreshes the progress towards the next withdrawal. */
  abstract UpdateUserinfo(userInfo: IUserModle): void;
  /** Updates the balance, in yuan. */
  abstract UpdateMoney(money: number): void;
  abstract UpdateDiamond(diamond: number): void;
  /** Updates every view that shows the player's data. */
  abstract Update(): void;
}

// players at the table

export interface IPlayerModel extends IModel, IToken {
  id: number;
  info: IUserModle;
}

export abstract class IPlayersModel extends ICollection<IPlayerModel> {}

export abstract class IPlayerView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract get userView(): IUserView;
}

/** `Play` fades a seat in. `Clear` makes the seat invisible immediately. */
export abstract class IPlayerAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Play(): void;
  abstract Clear(): void;
}

/** `Process` renders the given seats. `Clear` makes all seats invisible. */
export abstract class IPlayerBus extends IProcesser<IPlayerModel[]> implements IClearable {
  abstract Clear(): void;
  /** Fades all seats in. */
  abstract Show(): void;
  /** Renders the players who are currently at the table. */
  abstract ProcessPlayers(): void;
}

export abstract class IPlayerViewBus extends IProcesser1<IPlayerModel, IPlayerView> {}

export abstract class IPlayerConvert {
  /** Updates the balances of the other players at the table, and returns all players. */
  abstract toUserInfos(infos: readonly proto.UserBill[]): IPlayerModel[];
}

// cards left

/** A count shown at one seat, usually the number of cards left. */
export abstract class ICardCountModel extends IToken {
  abstract count: number;
}

/** The number of cards left at every seat, as last reported by the server. */
export abstract class ICardCountsModel extends ICollection<ICardCountModel> {}

export abstract class ICardCountView extends IActivableView implements ITokenView {
  abstract get id(): number;
  abstract set count(v: string);
}

export abstract class ICardCountAnimView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract get anim(): IAnimView | undefined;
}

export abstract class ICardCountBus extends IProcesser<ICardCountModel[]> {
  /** Shows or hides each seat's number of remaining cards. */
  abstract Show(v: boolean): void;
}

export abstract class ICardCountViewBus extends IProcesser1<ICardCountModel, ICardCountView> {}

/** Warns that a seat has only a few cards left. */
export abstract class ICardCountAnimViewBus extends IProcesser1<ICardCountModel, ICardCountAnimView> {}

// gains and losses

export abstract class IMoneyFormator {
  /** Formats an amount in yuan, for example "1.50元". */
  abstract format(m: number, fixed?: number): string;
}

/** The outcome of a round for a seat. */
export enum Result {
  Win,
  Loss,
}

/** An amount that a seat has gained or lost. */
export interface IMondyTipModel extends IModel, IToken {
  id: number;
  /** The amount in yuan, without a sign. `win` tells whether it was won or lost. */
  mondy: number;
  win: Result;
}

/** The gains and losses of the last settlement. */
export abstract class IMoneyTipsModel extends ICollection<IMondyTipModel> {}

export abstract class IMoneyTipView extends IViewModel implements ITokenView {
  abstract get win(): IStateView | undefined;
  abstract get id(): number;
  abstract set gold(v: string);
  abstract get anim(): IAnimView | undefined;
}

/** Shows what each seat has gained or lost. */
export abstract class IMoneyTipBus extends IProcesser<IMondyTipModel[]> {}

export abstract class IMoneyTipViewBus extends IProcesser1<IMondyTipModel, IMoneyTipView> {}

// the notice shown when a player reaches a balance of 300 yuan

export interface IReachTipModel extends IToken {
  active: boolean;
}

export abstract class IReachTipView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

export abstract class IReachTipBus {
  /** Stores the balances of all players at the start of a round. */
  abstract SavePlayersMoney(): void;
  /** Marks the seats of players who have reached a balance of 300 yuan during the round. */
  abstract Run(): void;
}

export abstract class IReachTipViewBus extends IProcesser1<IReachTipModel, IReachTipView> {}

// Unused: contracts for two displays. One shows how much the player's gold ingots are worth. The other
// appears right after a bomb and shows what each player gains or loses by it.

/** Shows what a seat has gained or lost through a bomb. */
export abstract class IBoomFinishView extends IMoneyTipView {}

export abstract class IBoomFinishBus extends IProcesser<IMondyTipModel> {}

export abstract class IBoomFinishViewBus extends IProcesser1<IMondyTipModel, IBoomFinishView> {}

export interface IDiamond extends IModel {
  value: number;
  money: number;
}

export interface IDiamondView extends IViewModel {
  set value(v: string);
  set money(v: string);
}

export abstract class IDiamondViewBus extends IProcesser1<IDiamond, IDiamondView> {}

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

/** The places at the table as the player sees them. */
export enum Place {
  Nobody = -1,
  Own,
  /** Next in turn, on the right. */
  Next,
  Previous,
  /** In the middle of the table, until they fly to the strip. */
  BottomCards,
  BottomStrip,
}

/** Belongs to one of the `Place`s. */
export abstract class IToken extends IModel {
  abstract id: number;
}

export interface ITokenView extends IViewModel, IToken {
  get id(): number;
}

export abstract class ITokenViewBus {
  /** The token of the nearest marker: on the node, above it, else below it. */
  abstract getToken(node: SceneNode): number;
}

export abstract class IOwnTokenBus {
  /** Whether a model or a view belongs to the own seat. */
  abstract Test(x: IId): boolean;
}

/** Round the table, for places as for the server's seats. */
export abstract class ITokenTaker {
  abstract Next(current: number): number;
  abstract Previous(current: number): number;
}

/** How many sit at a table, and the places of the bottom cards. */
export abstract class IConfig extends IModel {
  abstract readonly maxPlayer: number;
  abstract readonly lastCardId: Place;
  abstract readonly lastSmallCardId: Place;
}

// people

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

/** Paints every view of the own user. */
export abstract class IUserBus extends IProcesser<IUserModle> {}

export abstract class IUserViewBus extends IProcesser1<IUserModle, IUserView> {
  /** Long names are cut short. */
  abstract formatName(name: string): string;
}

/** The signed-in player. */
export abstract class IOwnUserModel extends IModel {
  /** The server's user id. */
  userId?: number;
  /** The same record that the own seat has. */
  abstract userInfo: IUserModle;
  /** Gold ingots. */
  diamond?: number;
}

/** `Process` takes over all of another model. */
export abstract class IOwnUserBus extends IProcesser<IOwnUserModel> {
  /** Takes name, head and money, and asks how far the next withdrawal is. */
  abstract UpdateUserinfo(userInfo: IUserModle): void;
  /** In yuan. */
  abstract UpdateMoney(money: number): void;
  abstract UpdateDiamond(diamond: number): void;
  /** Paints the model again. */
  abstract Update(): void;
}

// who sits where

export interface IPlayerModel extends IModel, IToken {
  id: number;
  info: IUserModle;
}

/** Who sits at the table. */
export abstract class IPlayersModel extends ICollection<IPlayerModel> {}

export abstract class IPlayerView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract get userView(): IUserView;
}

/** Fades a seat in; `Clear` makes it invisible at once. */
export abstract class IPlayerAnimView extends IViewModel implements IAnimView, IClearable {
  abstract Play(): void;
  abstract Clear(): void;
}

/** `Process` paints seats; `Clear` makes all of them invisible. */
export abstract class IPlayerBus extends IProcesser<IPlayerModel[]> implements IClearable {
  abstract Clear(): void;
  /** Fades all seats in. */
  abstract Show(): void;
  /** Paints who sits at the table now. */
  abstract ProcessPlayers(): void;
}

export abstract class IPlayerViewBus extends IProcesser1<IPlayerModel, IPlayerView> {}

export abstract class IPlayerConvert {
  /** Writes what the others own now into the players of the table, and returns these. */
  abstract toUserInfos(infos: readonly proto.UserBill[]): IPlayerModel[];
}

// cards left

/** A number for a seat: the cards left in its hand, or the plays it has made. */
export abstract class ICardCountModel extends IToken {
  abstract count: number;
}

/** The cards left at every seat, as last told by the server. */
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
  /** Shows or hides the counters of all seats. */
  abstract Show(v: boolean): void;
}

export abstract class ICardCountViewBus extends IProcesser1<ICardCountModel, ICardCountView> {}

/** Warns that a seat is about to finish. */
export abstract class ICardCountAnimViewBus extends IProcesser1<ICardCountModel, ICardCountAnimView> {}

// money

export abstract class IMoneyFormator {
  /** Yuan as a text: "1.50元". */
  abstract format(m: number, fixed?: number): string;
}

/** Of a round, and of money that a seat has gained or lost. */
export enum Result {
  Win,
  Loss,
}

/** What a seat has gained or lost. */
export interface IMondyTipModel extends IModel, IToken {
  id: number;
  /** In yuan, without sign. */
  mondy: number;
  win: Result;
}

/** The tips of the last settlement. */
export abstract class IMoneyTipsModel extends ICollection<IMondyTipModel> {}

export abstract class IMoneyTipView extends IViewModel implements ITokenView {
  abstract get win(): IStateView | undefined;
  abstract get id(): number;
  abstract set gold(v: string);
  abstract get anim(): IAnimView | undefined;
}

/** Shows each tip at its seat. */
export abstract class IMoneyTipBus extends IProcesser<IMondyTipModel[]> {}

export abstract class IMoneyTipViewBus extends IProcesser1<IMondyTipModel, IMoneyTipView> {}

/** What a bomb has brought or cost during a round. */
export abstract class IBoomFinishView extends IMoneyTipView {}

// money threshold

export interface IReachTipModel extends IToken {
  active: boolean;
}

export abstract class IReachTipView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

/** Marks the seats whose money has passed the threshold since the last look. */
export abstract class IReachTipBus {
  abstract SavePlayersMoney(): void;
  abstract Run(): void;
}

export abstract class IReachTipViewBus extends IProcesser1<IReachTipModel, IReachTipView> {}

// Spare: what a bomb has brought or cost, told at once; gold ingots, and what they are worth.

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

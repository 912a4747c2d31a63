import type { LoginAnswer } from '../../connection';
import { type IClearable, IModel, type INet, IProcesser, IProcesser1 } from '../../framework';
import type { IGold, IGoldView } from '../../hall/rewards/interfaces';
import type { proto } from '../../protocol';
import { IActivableView, IAnimView, IPopUpView, IStateView } from '../../toolkit';
import type { IToken, Result } from '../seats/interfaces';

// hall and table

/** Which canvas shows. */
export enum AppUIType {
  None = 0,
  Lobby = 1,
  Game = 2,
}

/** Follows the canvas; its state is an `AppUIType`. */
export abstract class IAppUI extends IStateView {}

/** Shows with the home panel. */
export abstract class IHomeView extends IActivableView {}

export abstract class IHomeBus {
  /** Shows the home panel, and the seats disappear; or hides it. */
  abstract Show(show: boolean): void;
}

// the table at which the player sits

/** The room to ask for. */
export abstract class IRoomInfo extends IModel {
  abstract id: number;
  abstract mapId: number;
}

/** Without an id the player sits at no table. */
export abstract class ITableInfo extends IModel {
  abstract id: string;
  abstract mapId: number;
}

export abstract class ITableInfoBus {
  abstract readonly isInTable: boolean;
  /** Takes the table that a login answer names. */
  abstract Update(answer: LoginAnswer): void;
}

/** Stamps a table request with the table, the seat and the player. */
export abstract class IInfoBus {
  abstract Process(
    request: proto.ReqCallScore | proto.ReqDiscard | proto.ReqRecommendDiscard | proto.ReqTrust,
  ): void;
}

/** What follows a successful login, once the main scene is there. */
export abstract class ILoginBus {
  abstract Process(net: INet, answer: LoginAnswer): void;
}

// start

export abstract class IStartGameTri {
  /** Starts a round, or goes back to the one that runs. */
  abstract Run(isReIn: boolean): void;
}

/** Goes along with the start of a round. */
export interface IReInGameModel extends IModel {
  /** The round was running already. */
  isReInGame?: boolean;
}

/** Prepares the table for a round. The observers are registered under it too. */
export abstract class IStartGameBus {
  abstract Do(model: IReInGameModel): void;
}

/** Shows while the player waits for others. */
export abstract class IMatchView extends IActivableView {}

/** All seats are taken: the round begins. The observers are registered under it too. */
export abstract class IMatchBus {
  abstract Do(): void;
}

// during a round

/** How far a round is; below 0 it has not begun. Its turns have the `TurnButtons` of the same number. */
export enum GameState {
  Bidding = 0,
  Playing = 1,
  Settled = 4,
}

/** Whether a round runs. */
export abstract class IGameingBus {
  abstract Run(): void;
  abstract Stop(): void;
  abstract isRun(): boolean;
}

/** The id that the server has given the round. */
export abstract class IRoundModel extends IModel {
  abstract value: string;
}

/** Clears cards, plays, tips and marks off the table. */
export abstract class IClearBus implements IClearable {
  abstract Clear(): void;
}

export abstract class ITableBus implements IClearable {
  /** Clears the table and brings the home panel back. */
  abstract Clear(): void;
  /** The same, if a round still counts as running although the player sits at no table. */
  abstract TryClear(): void;
}

/** Asks whether to go back to the hall. What follows a yes is registered under it too. */
export abstract class IQuitGameTri {
  abstract Run(): void;
}

// end

/** Who has played out first in the last round; -1 before the first settlement. */
export abstract class IWinToken implements IToken {
  abstract id: number;
}

export abstract class IWinBus {
  /** Whether a seat is on the side of the one that has played out. */
  abstract isWin(winToken: number, token: number): boolean;
  abstract getWin(winToken: number, token: number): Result;
}

/** The effects of a round in which one side could hardly play. */
export enum OneSided {
  /** No farmer has played a card. */
  Spring,
  /** The landlord has played once only. */
  ReverseSpring,
}

/** Registered in the order of `OneSided`. */
export abstract class ISpecalCountAnimView extends IAnimView {}

export abstract class ISpecalCardCountAnimBus {
  /** Plays the effect that the round has earned, if any. */
  abstract Show(): void;
}

/** A round as it ended for the own seat. Amounts are in yuan. */
export interface IFinishModel extends IModel {
  win: Result;
  money: number;
  /** What the video brings. */
  vedioMoney: number;
  gold: IGold;
  /** The window closes only by way of the video. */
  isCloseActive: boolean;
}

/** Ends a round. The observers are registered under it too; one that fails does not stop the others. */
export abstract class IFinishBus extends IProcesser<IFinishModel> {}

/** The settlement window, for those who open and close it. */
export abstract class FinishPopupView extends IPopUpView {}

/** The state is a `Result`. */
export abstract class IFinishView extends IStateView {
  abstract set money(v: string);
  abstract set videoMoney(v: string);
  abstract get diamond(): IGoldView;
}

export abstract class IFinishViewBus extends IProcesser1<IFinishModel, IFinishView> {}

/** Red packets that fly from the losers to the winners. */
export abstract class IFinishRedEffect {
  abstract Play(win: number): void;
}

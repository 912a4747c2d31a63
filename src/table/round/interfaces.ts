import type { LoginAck } from '../../connection';
import { type IClearable, IModel, type INet, IProcesser, IProcesser1 } from '../../framework';
import type { IGold, IGoldView } from '../../hall/rewards/interfaces';
import type { proto } from '../../protocol';
import { IActivableView, IAnimView, IPopUpView, IStateView } from '../../toolkit';
import type { IToken, Result } from '../seats/interfaces';

// hall and table

/** The canvas that is shown. */
export enum AppUIType {
  None = 0,
  Lobby = 1,
  Game = 2,
}

/** A view whose state is the current `AppUIType`. */
export abstract class IAppUI extends IStateView {}

/** A view that is shown together with the home panel. */
export abstract class IHomeView extends IActivableView {}

export abstract class IHomeBus {
  /** Shows or hides the home panel. Showing it also hides the seats. */
  abstract Show(show: boolean): void;
}

// the table at which the player sits

/** The room to enter. */
export abstract class IRoomInfo extends IModel {
  abstract id: number;
  abstract mapId: number;
}

/** The player's table. The id is empty if there is none. */
export abstract class ITableInfo extends IModel {
  abstract id: string;
  abstract mapId: number;
}

export abstract class ITableInfoBus {
  abstract readonly isInTable: boolean;
  /** Stores the table named in a login reply. */
  abstract Update(answer: LoginAck): void;
}

/** Adds the table, the seat and the player to a request. */
export abstract class IInfoBus {
  abstract Process(
    request: proto.ReqCallScore | proto.ReqDiscard | proto.ReqRecommendDiscard | proto.ReqTrust,
  ): void;
}

/** Called after a successful login, once the main scene is loaded. */
export abstract class ILoginBus {
  abstract Process(net: INet, answer: LoginAck): void;
}

// start

export abstract class IStartGameTri {
  /** Starts a round, or re-enters the running one. */
  abstract Run(isReIn: boolean): void;
}

/** Passed to the observers when a round starts. */
export interface IReInGameModel extends IModel {
  /** Whether the player re-enters a running round. */
  isReInGame?: boolean;
}

/** Prepares the table for a round. Observers are registered under this contract too. */
export abstract class IStartGameBus {
  abstract Do(model: IReInGameModel): void;
}

/** Shown while the player is waiting for others. */
export abstract class IMatchView extends IActivableView {}

/** Called when all seats are taken and the round begins. Observers are registered under this contract too. */
export abstract class IMatchBus {
  abstract Do(): void;
}

// during a round

/** Phases of a round. Negative before it has begun. The `TurnButtons` of a phase have the same number. */
export enum GameState {
  Bidding = 0,
  Playing = 1,
  Settled = 4,
}

/** Tracks whether a round is running. */
export abstract class IGameingBus {
  abstract Run(): void;
  abstract Stop(): void;
  abstract isRun(): boolean;
}

/** The id that the server has given the round. */
export abstract class IRoundModel extends IModel {
  abstract value: string;
}

/** Removes cards, plays, tips and marks from the table. */
export abstract class IClearBus implements IClearable {
  abstract Clear(): void;
}

export abstract class ITableBus implements IClearable {
  /** Clears the table and brings the home panel back. */
  abstract Clear(): void;
  /** Calls `Clear` if a round is still marked as running although the player has no table. */
  abstract TryClear(): void;
}

/** Asks whether to return to the hall. Observers of a yes are registered under this contract too. */
export abstract class IQuitGameTri {
  abstract Run(): void;
}

// end

/** The seat that finished first in the last round. -1 before the first settlement. */
export abstract class IWinToken implements IToken {
  abstract id: number;
}

export abstract class IWinBus {
  /** Whether a seat is on the side of the one that finished first. */
  abstract isWin(winToken: number, token: number): boolean;
  abstract getWin(winToken: number, token: number): Result;
}

/** Effects for a one-sided round. */
export enum OneSided {
  /** No farmer has played a card. */
  Spring,
  /** The landlord has played only once. */
  ReverseSpring,
}

/** Registered in the order of `OneSided`. */
export abstract class ISpecalCountAnimView extends IAnimView {}

export abstract class ISpecalCardCountAnimBus {
  /** Plays the effect that the round has earned, if any. */
  abstract Show(): void;
}

/** The result of a round for the own seat. Amounts are in yuan. */
export interface IFinishModel extends IModel {
  win: Result;
  money: number;
  /** Reward for watching the video. */
  vedioMoney: number;
  gold: IGold;
  /** Whether the window can only be closed by watching the video. */
  isCloseActive: boolean;
}

/**
 * Ends a round. Observers are registered under this contract too. If one of them fails, the others are still
 * called.
 */
export abstract class IFinishBus extends IProcesser<IFinishModel> {}

/** Identifies the settlement window, to open and close it. */
export abstract class FinishPopupView extends IPopUpView {}

/** The state is a `Result`. */
export abstract class IFinishView extends IStateView {
  abstract set money(v: string);
  abstract set videoMoney(v: string);
  abstract get diamond(): IGoldView;
}

export abstract class IFinishViewBus extends IProcesser1<IFinishModel, IFinishView> {}

/** Makes red packets fly from the losers to the winners. */
export abstract class IFinishRedEffect {
  abstract Play(win: number): void;
}

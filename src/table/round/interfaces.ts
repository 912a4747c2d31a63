import type { LoginAck } from '../../connection';
import { type IClearable, IModel, type INet, IProcesser, IProcesser1 } from '../../framework';
import type { IGold, IGoldView } from '../../hall/rewards/interfaces';
import type { proto } from '../../protocol';
import { IActivableView, IAnimView, IPopUpView, IStateView } from '../../toolkit';
import type { IToken, Result } from '../seats/interfaces';

// hall and table

/** The canvas that is visible: the hall or the table. */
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
  /** Shows or hides the home panel. Showing the panel also hides the seats. */
  abstract Show(show: boolean): void;
}

// the player's table

/** The room in which the player gets a table. */
export abstract class IRoomInfo extends IModel {
  abstract id: number;
  abstract mapId: number;
}

/** The player's table. The id is empty if the player has no table. */
export abstract class ITableInfo extends IModel {
  abstract id: string;
  abstract mapId: number;
}

export abstract class ITableInfoBus {
  /** Whether the player has a table. False while the server looks for players, and while a result is open. */
  abstract readonly isInTable: boolean;
  /** Stores the table id from a login reply. */
  abstract Update(answer: LoginAck): void;
}

/** Adds the table id, the seat number and the user id to a request. */
export abstract class IInfoBus {
  abstract Process(
    request: proto.ReqCallScore | proto.ReqDiscard | proto.ReqRecommendDiscard | proto.ReqTrust,
  ): void;
}

/** Called after each login. Brings the player back to their round, to matchmaking or to the hall. */
export abstract class ILoginBus {
  abstract Process(net: INet, answer: LoginAck): void;
}

// start of a round

export abstract class IStartGameTri {
  /** Starts a new round, or rejoins the current round if `isReIn` is true, which no caller uses at present. */
  abstract Run(isReIn: boolean): void;
}

export interface IReInGameModel extends IModel {
  /** Whether the player rejoins a round instead of starting a new one. */
  isReInGame?: boolean;
}

/** Prepares the table for a round. */
export abstract class IStartGameBus {
  abstract Do(model: IReInGameModel): void;
}

/** The view that is visible during matchmaking. */
export abstract class IMatchView extends IActivableView {}

/** Begins the round when all seats are taken. */
export abstract class IMatchBus {
  abstract Do(): void;
}

// during a round

/** Phases of a round. A negative number means that the round has not begun. */
export enum GameState {
  Bidding = 0,
  Playing = 1,
  /** The player can only pass. This is the last phase in which they hold cards. */
  Passing = 2,
  Settled = 4,
}

/** Tracks whether a round is running. */
export abstract class IGameingBus {
  /** Unused: lets `isRun` return true, and does nothing else. */
  abstract Run(): void;
  /** Unused: lets `isRun` return false, and does nothing else. */
  abstract Stop(): void;
  /** True from the tap on the start button until the result arrives, also while the server looks for players. */
  abstract isRun(): boolean;
}

/** The id that the server has assigned to the round. */
export abstract class IRoundModel extends IModel {
  abstract value: string;
}

/** Clears the table, so that nothing from the last round remains. */
export abstract class IClearBus implements IClearable {
  abstract Clear(): void;
}

/** Unused: leaves the table. After a login, `whereabouts` does this itself. */
export abstract class ITableBus implements IClearable {
  /** Clears the table and brings the home panel back. */
  abstract Clear(): void;
  /** Calls `Clear` if a round is still marked as running although the player is not at a table. */
  abstract TryClear(): void;
}

// end of a round

/** The seat that was first to play all its cards in the last round, or -1 before the first settlement. */
export abstract class IWinToken implements IToken {
  abstract id: number;
}

export abstract class IWinBus {
  /** Whether the seat `token` wins if the seat `winToken` is first to play all its cards. */
  abstract isWin(winToken: number, token: number): boolean;
  abstract getWin(winToken: number, token: number): Result;
}

/** Rounds in which the losing side has made at most one play. */
export enum OneSided {
  /** No farmer has played a card. */
  Spring,
  /** The landlord has played only once. */
  ReverseSpring,
}

/**
 * An animation for a one-sided round. A scene must contain one for each value of the enum `OneSided`, in the
 * same order.
 */
export abstract class ISpecalCountAnimView extends IAnimView {}

export abstract class ISpecalCardCountAnimBus {
  /** Plays an animation and a sound if the losing side has made at most one play. */
  abstract Show(): void;
}

/** The result of a round for the player. Amounts are in yuan. */
export interface IFinishModel extends IModel {
  win: Result;
  money: number;
  /** Reward for watching a video after the round. */
  vedioMoney: number;
  gold: IGold;
  /** True if the close button plays a video, false if it closes the settlement window. */
  isCloseActive: boolean;
}

/** Shows the result of a round, and ends the round. */
export abstract class IFinishBus extends IProcesser<IFinishModel> {}

/** Identifies the settlement window in calls to `IPopUpBus`. */
export abstract class FinishPopupView extends IPopUpView {}

/** The contents of the settlement window. Its `state` is a `Result`. */
export abstract class IFinishView extends IStateView {
  abstract set money(v: string);
  abstract set videoMoney(v: string);
  /** Whether the player can watch a video for a reward. */
  abstract set isVideoOffered(v: boolean);
  abstract get diamond(): IGoldView;
}

export abstract class IFinishViewBus extends IProcesser1<IFinishModel, IFinishView> {}

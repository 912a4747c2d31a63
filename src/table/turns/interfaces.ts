import { type IClearable, type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, IOperationView, type IStateModel, IStateView } from '../../toolkit';
import type { IDiscardNotify } from '../messages/interfaces';
import type { IToken, ITokenView } from '../seats/interfaces';

// buttons

/** `state` is a value of the enum `TurnButtons` or `WhoPlays`. */
export interface IOperationModel extends IStateModel, IToken {
  id: number;
}

export abstract class IOperationBus extends IProcesser<IOperationModel> {}

/** The buttons that the player gets in a turn. */
export enum TurnButtons {
  None = -1,
  Call,
  Play,
  /** Only the pass button, for a player who cannot beat the play on the table. */
  PassOnly,
}

/** Shows the buttons for the player's turn. The state is one of `TurnButtons`. */
export abstract class IUserOperationView extends IStateView {}

/** Shows the buttons for bidding or playing, but only during the player's turn. */
export abstract class IUserOperationBus extends IOperationBus {
  /** Whether the table already shows the turn that begins with this countdown. */
  abstract isCurrent(countdown: ICountDownModel): boolean;
  abstract MasterState(id: number): void;
  abstract OutCardState(id: number): void;
  abstract PassState(id: number): void;
  /** Hides the buttons after the player has used one of them. */
  abstract Sent(): void;
  /** Shows the buttons again after the server has rejected a bid or a play. */
  abstract Refused(): void;
}

/** The play button. */
export abstract class IOutCardOpView extends IOperationView {}

/** Enables or disables the play button. */
export abstract class IOutCardOpViewBus extends IProcesser<boolean> {}

// autoplay

export enum WhoPlays {
  Nobody = -1,
  /** Trust: the server plays for the player. */
  Server,
  /** The client plays the player's remaining cards automatically. */
  Client,
  Player,
}

/**
 * Shows who plays the player's cards: the player, the server or the client. The state is one of
 * `WhoPlays`.
 */
export abstract class ISystemOperationView extends IStateView {}

/** Applies the server's messages about autoplay. */
export abstract class ISystemOpBus extends IOperationBus implements IClearable {
  /** Ends autoplay. */
  abstract UserOp(): void;
  abstract Clear(): void;
}

export abstract class ISystemOpState {
  /** Whether the server plays for the player. */
  abstract isTrust: boolean;
  /** Whether the client plays the player's remaining cards automatically. */
  abstract isAutoOut: boolean;
  /** False while the server or the client plays for the player. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

// latest actions of the seats

/** The latest action of a seat. The first three values are bids of 0 (a pass), 1 and 2 points. */
export enum UserOperationType {
  NotCallScore,
  OneScore,
  Master,
  NotOutCard,
  EmptyCard,
}

/** `state` is a member of `UserOperationType`, or -1 for none. */
export interface IUserOpTipModel extends IStateModel, IToken {
  id: number;
}

export abstract class IUserOperationTipView extends IStateView implements ITokenView {
  abstract get id(): number;
}

/** `Process` shows the latest action of a seat until its next turn. */
export abstract class IUserOperationTipBus extends IProcesser<IUserOpTipModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class IOutCardTipTaker {
  /** Returns what to show beside the seat that has just acted. */
  abstract getOutCardTip(proto: IDiscardNotify): IUserOpTipModel;
}

// countdown

export abstract class ICountDownModel extends IModel implements IId {
  /** The seat whose turn it is. */
  abstract id: number;
  /** Remaining time, in seconds. Decreases while the countdown runs. */
  abstract lastTime: number;
}

export abstract class ICountDownView extends IActivableView implements ITokenView {
  abstract get id(): number;
  abstract set lastValue(v: string);
}

export abstract class ICountDownAnimView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract get anim(): IAnimView | undefined;
}

/** `Process` starts a new countdown, which replaces the current one. */
export abstract class ICountDownBus extends IProcesser<ICountDownModel> implements IClearable {
  abstract readonly isRunning: boolean;
  abstract Clear(): void;
}

export abstract class ICountDownViewBus extends IProcesser1<ICountDownModel, ICountDownView> {}

export abstract class ICountDownAnimViewBus extends IProcesser1<ICountDownModel, ICountDownAnimView> {}

import { type IClearable, type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, IOperationView, type IStateModel, IStateView } from '../../toolkit';
import type { IDiscardNotify } from '../messages/interfaces';
import type { IToken, ITokenView } from '../seats/interfaces';

// buttons

/** The state of a seat, such as a member of `TurnButtons` or `WhoPlays`. */
export interface IOperationModel extends IStateModel, IToken {
  id: number;
}

export abstract class IOperationBus extends IProcesser<IOperationModel> {}

/** The buttons that the player gets in a turn. */
export enum TurnButtons {
  None = -1,
  Call,
  Play,
  /** Only the pass button, for a hand that cannot beat the play on the table. */
  PassOnly,
}

/** The buttons for the player's turn. The state is one of `TurnButtons`. */
export abstract class IUserOperationView extends IStateView {}

/** Shows the buttons for bidding and playing during the player's turn, and hides them otherwise. */
export abstract class IUserOperationBus extends IOperationBus {
  abstract MasterState(id: number): void;
  abstract OutCardState(id: number): void;
  abstract PassState(id: number): void;
  /** Hides the buttons after the player's decision, so that a second tap does not count for the next turn. */
  abstract Sent(): void;
  /** Shows the buttons of this turn again, because the server has rejected the player's decision. */
  abstract Refused(): void;
}

/** The play button. */
export abstract class IOutCardOpView extends IOperationView {}

/** Enables or disables the play button. */
export abstract class IOutCardOpViewBus extends IProcesser<boolean> {}

// who plays for the player

export enum WhoPlays {
  Nobody = -1,
  /** The server plays for a player who has run out of time or is away. This state is called trust. */
  Server,
  /** The client plays the player's last cards automatically. */
  Client,
  Player,
}

/** Shows who plays the player's cards. The state is one of `WhoPlays`. */
export abstract class ISystemOperationView extends IStateView {}

/** `Process` sets who plays the player's cards. Does nothing if the model belongs to another seat. */
export abstract class ISystemOpBus extends IOperationBus implements IClearable {
  /** Gives control to the player. */
  abstract UserOp(): void;
  abstract Clear(): void;
}

export abstract class ISystemOpState {
  /** Whether the server plays for the player. */
  abstract isTrust: boolean;
  /** Whether the client plays the last cards automatically. */
  abstract isAutoOut: boolean;
  /** Whether the player has control. False while the server or the client plays for the player. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

// tips beside the seats

/** The latest action of a seat. The first three values equal the bids: 0 for a pass, 1 and 2. */
export enum UserOperationType {
  NotCallScore,
  OneScore,
  Master,
  NotOutCard,
  EmptyCard,
}

/** A tip that shows the latest action of a seat. The state is a `UserOperationType`, or -1 for no tip. */
export interface IUserOpTipModel extends IStateModel, IToken {
  id: number;
}

export abstract class IUserOperationTipView extends IStateView implements ITokenView {
  abstract get id(): number;
}

/** `Process` shows the tip for a seat's action, and hides the tip of the next seat, whose turn begins. */
export abstract class IUserOperationTipBus extends IProcesser<IUserOpTipModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class IOutCardTipTaker {
  /** The tip for the seat that has just acted. */
  abstract getOutCardTip(proto: IDiscardNotify): IUserOpTipModel;
}

// countdown

export abstract class ICountDownModel extends IModel implements IId {
  /** The seat whose turn it is. */
  abstract id: number;
  /** Remaining time, in seconds. The countdown changes this value, so each countdown needs its own model. */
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

/** The countdown of the table. A new countdown replaces the previous countdown. */
export abstract class ICountDownBus extends IProcesser<ICountDownModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class ICountDownViewBus extends IProcesser1<ICountDownModel, ICountDownView> {}

export abstract class ICountDownAnimViewBus extends IProcesser1<ICountDownModel, ICountDownAnimView> {}

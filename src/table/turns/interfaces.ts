import { type IClearable, type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, IOperationView, type IStateModel, IStateView } from '../../toolkit';
import type { IDiscardNotify } from '../messages/interfaces';
import type { IToken, ITokenView } from '../seats/interfaces';

// buttons

/** The state of a panel, and the seat to which it applies. */
export interface IOperationModel extends IStateModel, IToken {
  id: number;
}

export abstract class IOperationBus extends IProcesser<IOperationModel> {}

/** The sets of buttons for the own seat. */
export enum TurnButtons {
  None = -1,
  Call,
  Play,
  /** Nothing in the hand beats the table. */
  PassOnly,
}

/** The buttons of the own seat. The state is one of `TurnButtons`. */
export abstract class IUserOperationView extends IStateView {}

/** Shows the buttons when it is the own seat's turn, and hides them otherwise. */
export abstract class IUserOperationBus extends IOperationBus {
  abstract MasterState(id: number): void;
  abstract OutCardState(id: number): void;
  abstract PassState(id: number): void;
  /** Hides the buttons once the player has decided. The server would take another decision for the next turn. */
  abstract Sent(): void;
  /** Shows the buttons of this turn again, because the server has refused the decision. */
  abstract Refused(): void;
}

/** The play button. */
export abstract class IOutCardOpView extends IOperationView {}

/** Enables or disables the play button. */
export abstract class IOutCardOpViewBus extends IProcesser<boolean> {}

// who plays for the own seat

export enum WhoPlays {
  Nobody = -1,
  /** The player is in trust after being away or too slow. */
  Server,
  /** The last cards are played automatically. */
  Client,
  Player,
}

/** Indicates who plays for the own seat. The state is one of `WhoPlays`. */
export abstract class ISystemOperationView extends IStateView {}

/** Sets who plays for the own seat. Other seats are ignored. */
export abstract class ISystemOpBus extends IOperationBus implements IClearable {
  /** Gives control to the player. */
  abstract UserOp(): void;
  abstract Clear(): void;
}

export abstract class ISystemOpState {
  /** The server plays for the player. */
  abstract isTrust: boolean;
  /** The client plays the last cards automatically. */
  abstract isAutoOut: boolean;
  /** Whether the player has control, that is, neither of the two is on. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

// tips beside the seats

/** The latest action of a seat. For a bid, the called score is the state. */
export enum UserOperationType {
  NotCallScore,
  OneScore,
  Master,
  NotOutCard,
  EmptyCard,
}

/** The state is a `UserOperationType`, or -1 for no tip. */
export interface IUserOpTipModel extends IStateModel, IToken {
  id: number;
}

export abstract class IUserOperationTipView extends IStateView implements ITokenView {
  abstract get id(): number;
}

/** Shows the tip of a seat, and hides the tip of the next seat, which is about to act. */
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
  /** In seconds. The countdown changes this value, so each countdown needs its own model. */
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

/** The countdown of the table. There is only one; starting it again replaces the previous one. */
export abstract class ICountDownBus extends IProcesser<ICountDownModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class ICountDownViewBus extends IProcesser1<ICountDownModel, ICountDownView> {}

export abstract class ICountDownAnimViewBus extends IProcesser1<ICountDownModel, ICountDownAnimView> {}

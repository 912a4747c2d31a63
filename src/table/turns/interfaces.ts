import { type IClearable, type IId, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, IOperationView, type IStateModel, IStateView } from '../../toolkit';
import type { IDiscardNotify } from '../messages/interfaces';
import type { IToken, ITokenView } from '../seats/interfaces';

// buttons

/** The state of a panel, for the seat that acts. */
export interface IOperationModel extends IStateModel, IToken {
  id: number;
}

export abstract class IOperationBus extends IProcesser<IOperationModel> {}

/** Which buttons the own seat has. */
export enum TurnButtons {
  None = -1,
  Call,
  Play,
  /** Nothing in the hand beats the table. */
  PassOnly,
}

/** The buttons of the own seat; the state is one of `TurnButtons`. */
export abstract class IUserOperationView extends IStateView {}

/** Shows the buttons when the own seat acts, and hides them when another one does. */
export abstract class IUserOperationBus extends IOperationBus {
  abstract MasterState(id: number): void;
  abstract OutCardState(id: number): void;
  abstract PassState(id: number): void;
}

/** The play button. */
export abstract class IOutCardOpView extends IOperationView {}

/** Enables the play buttons or greys them. */
export abstract class IOutCardOpViewBus extends IProcesser<boolean> {}

// who plays for the own seat

export enum WhoPlays {
  Nobody = -1,
  /** The player was away or too slow: he is in trust. */
  Server,
  /** The last cards go out by themselves. */
  Client,
  Player,
}

/** Tells who plays for the own seat; the state is one of `WhoPlays`. */
export abstract class ISystemOperationView extends IStateView {}

/** Other seats change nothing here. */
export abstract class ISystemOpBus extends IOperationBus implements IClearable {
  /** The player plays himself. */
  abstract UserOp(): void;
  abstract Clear(): void;
}

export abstract class ISystemOpState {
  /** The server plays for the player. */
  abstract isTrust: boolean;
  /** The last cards go out by themselves. */
  abstract isAutoOut: boolean;
  /** Neither is on. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

// tips beside the seats

/** What a seat did last. A called score is its own tip. */
export enum UserOperationType {
  NotCallScore,
  OneScore,
  Master,
  NotOutCard,
  EmptyCard,
}

/** The state is a `UserOperationType`, or none. */
export interface IUserOpTipModel extends IStateModel, IToken {
  id: number;
}

export abstract class IUserOperationTipView extends IStateView implements ITokenView {
  abstract get id(): number;
}

/** Shows the tip of a seat and hides that of the next one, which is about to act. */
export abstract class IUserOperationTipBus extends IProcesser<IUserOpTipModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class IOutCardTipTaker {
  /** What the seat that has acted shows beside its cards. */
  abstract getOutCardTip(proto: IDiscardNotify): IUserOpTipModel;
}

// countdown

export abstract class ICountDownModel extends IModel implements IId {
  /** The seat that acts. */
  abstract id: number;
  /** In seconds. Counted down in place, so every countdown takes a model of its own. */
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

/** One countdown for the whole table: a new one ends the last. */
export abstract class ICountDownBus extends IProcesser<ICountDownModel> implements IClearable {
  abstract Clear(): void;
}

export abstract class ICountDownViewBus extends IProcesser1<ICountDownModel, ICountDownView> {}

export abstract class ICountDownAnimViewBus extends IProcesser1<ICountDownModel, ICountDownAnimView> {}

import type { SceneNode } from '../../engine';
import {
  type Action,
  type IClearable,
  ICollection,
  ICollectionView,
  type IId,
  IModel,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../../framework';
import { IActivableView, IAnimView, IStateModel, IStateView } from '../../toolkit/interfaces';
import type { IReInGameModel } from '../round/interfaces';
import type { IScore } from '../seats/interfaces';

// seats

/**
 * A place at the table as the player sees it: 0 is the own seat, 1 the next in turn, 2 the previous one,
 * 3 and 4 hold the bottom cards, -1 is nobody.
 */
export abstract class IToken extends IModel {
  abstract id: number;
}

export abstract class ITokenView extends IViewModel implements IToken {
  abstract get id(): number;
}

export abstract class ITokenViewBus {
  /** The token of the nearest marker: on the node, above it, else below it. */
  abstract getToken(node: SceneNode): number;
}

export abstract class IOwnTokenBus {
  /** Whether a model or a view belongs to the own seat. */
  abstract Test(x: IId): boolean;
}

/** A number for a seat: the cards left in its hand, or the plays it has made. */
export abstract class ICardCountModel extends IToken {
  abstract count: number;
}

// operations

/** A button that can be greyed. */
export abstract class IOperationView extends IViewModel {
  abstract set clickable(v: boolean);
  abstract get onClick(): Action;
}

/** The play button. */
export abstract class IOutCardOpView extends IOperationView {}

/** Enables the play buttons or greys them. */
export abstract class IOutCardOpViewBus extends IProcesser<boolean> {}

/** The buttons of the own seat: 0 to bid, 1 to play, 2 to pass only, -1 none. */
export abstract class IUserOperationView extends IStateView {}

/** Who plays for the own seat: 0 the server, 1 the client its last hand, 2 the player, -1 nobody. */
export abstract class ISystemOperationView extends IStateView {}

/** The state of a panel, for the seat that acts. */
export abstract class IOperationModel extends IStateModel implements IToken {
  abstract id: number;
}

export abstract class IOperationBus extends IProcesser<IOperationModel> {}

/** Shows the buttons when the own seat acts, and hides them when another one does. */
export abstract class IUserOperationBus extends IOperationBus {
  abstract MasterState(id: number): void;
  abstract OutCardState(id: number): void;
  abstract PassState(id: number): void;
}

/** Other seats change nothing here. */
export abstract class ISystemOpBus extends IOperationBus implements IClearable {
  /** The player plays himself. */
  abstract UserOp(): void;
  abstract Clear(): void;
}

export abstract class ISystemOpState {
  /** The server plays for the player. */
  abstract isTrust: boolean;
  /** The client plays the last hand by itself. */
  abstract isAutoOut: boolean;
  /** Neither is on. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

// bidding

export abstract class IMasterOperationModel extends IModel {
  /** The highest bid so far. */
  abstract score: IScore;
}

/** The call buttons, in the order of their scores. */
export abstract class IMasterOperationView extends ICollectionView<IOperationView> {}

export abstract class IMasterOperationTri {
  /** Calls the score with this place among the options. */
  abstract Do(id: number): void;
}

/** Greys the calls that would not raise the bid. */
export abstract class IMasterOperationViewBus extends IProcesser<IMasterOperationModel> {}

// landlord

/** Whose landlord it is: the last one confirmed, also after his hand. */
export abstract class IMasterModel extends IToken {}

export abstract class IMasterBusModel extends IModel implements IReInGameModel {
  abstract token: IToken;
  isReInGame?: boolean;
}

/** Tells every observer who the landlord is. The observers are registered under it too. */
export abstract class IMasterBus extends IProcesser<IMasterBusModel> {}

/** A mark of the landlord: the picture on his panel, the badge on his cards. */
export abstract class IMasterView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

/** Shows the mark if it belongs to the seat. */
export abstract class IMasterViewBus extends IProcesser1<IToken, IMasterView> {}

/** The figure that flies to the landlord. */
export abstract class IMasterAnimView extends IViewModel {
  abstract set target(token: number);
  abstract get anim(): IAnimView | undefined;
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

/** The state is a `UserOperationType`, or -1 for no tip. */
export abstract class IUserOpTipModel extends IStateModel implements IToken {
  abstract id: number;
}

export abstract class IUserOperationTipView extends IStateView implements ITokenView {
  abstract get id(): number;
}

/** Shows the tip of a seat and hides that of the next one, which is about to act. */
export abstract class IUserOperationTipBus extends IProcesser<IUserOpTipModel> implements IClearable {
  abstract Clear(): void;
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

// cards left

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

/** The effects of a one-sided hand: spring, then reverse spring. */
export abstract class ISpecalCountAnimView extends IAnimView {}

export abstract class ISpecalCardCountAnimBus {
  /** Plays the effect that the hand has earned, if any. */
  abstract Show(): void;
}

// money threshold

export abstract class IReachTipModel extends IToken {
  abstract active: boolean;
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

import type { SceneNode } from '../../engine';
import { type Action, type IId, IModel, IProcesser, IViewModel } from '../../framework';
import { IStateView } from '../../toolkit/interfaces';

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

/** Who plays for the own seat: 0 the server, 1 the client its last hand, 2 the player, -1 nobody. */
export abstract class ISystemOperationView extends IStateView {}

export abstract class ISystemOpState {
  /** The server plays for the player. */
  abstract isTrust: boolean;
  /** The client plays the last hand by itself. */
  abstract isAutoOut: boolean;
  /** Neither is on. */
  abstract canOperated(): boolean;
  abstract Clear(): void;
}

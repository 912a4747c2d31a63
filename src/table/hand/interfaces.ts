import { IModel } from '../../framework';
import { IActivableView } from '../../toolkit/interfaces';

/** Which canvas shows. */
export enum AppUIType {
  None = 0,
  Lobby = 1,
  Game = 2,
}

export abstract class IStartGameTri {
  /** Starts a hand, or goes back to the one that runs. */
  abstract Run(isReIn: boolean): void;
}

export abstract class ITableBus {
  /** Clears the table and brings the home panel back. */
  abstract Clear(): void;
  /** The same, if a hand still counts as running although the player sits at no table. */
  abstract TryClear(): void;
}

/** The seats of a table, and the tokens of the two places of the bottom cards. */
export abstract class IConfig extends IModel {
  abstract readonly maxPlayer: number;
  /** The large ones in the middle of the table. */
  abstract readonly lastCardId: number;
  /** The small strip that stays through the hand. */
  abstract readonly lastSmallCardId: number;
}

/** Shows with the home panel. */
export abstract class IHomeView extends IActivableView {}

/** Goes along with the start of a hand. */
export abstract class IReInGameModel extends IModel {
  /** The hand was running already. */
  isReInGame?: boolean;
}

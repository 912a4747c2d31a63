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

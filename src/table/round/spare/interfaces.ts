// Unused: contracts for the return to the hall and for the red packets after a round.

/** Brings the player back to the hall. */
export abstract class IQuitGameTri {
  abstract Run(): void;
}

/** Makes red packets fly from the losers to the winners. */
export abstract class IFinishRedEffect {
  abstract Play(win: number): void;
}

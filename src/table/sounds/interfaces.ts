import type { ICards } from '../cards/interfaces';
import type { RuleType } from '../plays/interfaces';
import type { AppUIType } from '../round/interfaces';

export abstract class IBgmBus {
  abstract Mute: boolean;
  /** Plays the background music of the hall or of the table. */
  abstract PlayByType(type: AppUIType): void;
}

/** Plays a sound effect by name. */
export abstract class IGameSound {
  abstract Play(name: string): void;
}

/** Announces a bid. */
export abstract class ICallScoreSound {
  abstract Play(score: number): void;
}

export abstract class IPassSound {
  abstract Play(): void;
}

/** Announces the type of a play. */
export abstract class IOutCardSound {
  abstract Play(cards: ICards): void;
}

/** Announces certain types of plays. */
export abstract class ICardTypeSound {
  abstract Play(type: RuleType, cards: ICards): void;
}

/** Announces that a player has only one or two cards left. */
export abstract class ICardCountSound {
  abstract Play(count: number): void;
}

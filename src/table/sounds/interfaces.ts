import type { ICards } from '../cards/interfaces';
import type { RuleType } from '../plays/interfaces';
import type { AppUIType } from '../round/interfaces';

export abstract class IBgmBus {
  abstract Mute: boolean;
  /** Plays the tune of a canvas. */
  abstract PlayByType(type: AppUIType): void;
}

/** Plays an effect by its name. */
export abstract class IGameSound {
  abstract Play(name: string): void;
}

/** Calls out a bid. */
export abstract class ICallScoreSound {
  abstract Play(score: number): void;
}

export abstract class IPassSound {
  abstract Play(): void;
}

/** Calls out what a play is; a pass makes no sound here. */
export abstract class IOutCardSound {
  abstract Play(cards: ICards): void;
}

/** One voice of a play. */
export abstract class ICardTypeSound {
  abstract Play(type: RuleType, cards: ICards): void;
}

/** Calls out that one or two cards are left. */
export abstract class ICardCountSound {
  abstract Play(count: number): void;
}

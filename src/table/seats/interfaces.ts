import { ICollection, IModel, IProcesser } from '../../framework';
import type { ICards } from '../cards/interfaces';
import type { AppUIType } from '../hand/interfaces';
import type { IToken } from '../turns/interfaces';

export abstract class IUserModle extends IModel {
  name?: string;
  headUrl?: string;
  /** In yuan. */
  money?: number;
}

/** The signed-in player. */
export abstract class IOwnUserModel extends IModel {
  /** The server's user id. */
  userId?: number;
  abstract userInfo: IUserModle;
  /** Gold ingots. */
  diamond?: number;
}

/** `Process` takes over all of another model. */
export abstract class IOwnUserBus extends IProcesser<IOwnUserModel> {
  /** Takes name, head and money, and asks how far the next withdrawal is. */
  abstract UpdateUserinfo(userInfo: IUserModle): void;
  /** In yuan. */
  abstract UpdateMoney(money: number): void;
  abstract UpdateDiamond(diamond: number): void;
  /** Paints the model again. */
  abstract Update(): void;
}

export abstract class IBgmBus {
  abstract Mute: boolean;
  /** Plays the tune of a canvas. */
  abstract PlayByType(type: AppUIType): void;
}

/** Plays an effect by its name. */
export abstract class IGameSound {
  abstract Play(name: string): void;
}

export abstract class IPassSound {
  abstract Play(): void;
}

/** Calls out what a play is; a pass makes no sound here. */
export abstract class IOutCardSound {
  abstract Play(cards: ICards): void;
}

/** Calls out that one or two cards are left. */
export abstract class ICardCountSound {
  abstract Play(count: number): void;
}

/** A bid. The bound one is the highest of the hand so far. */
export abstract class IScore extends IModel {
  abstract value: number;
}

/** What a player may call, in the order of the buttons. */
export abstract class IScores extends ICollection<IScore> {}

export abstract class IPlayerModel extends IModel implements IToken {
  abstract id: number;
  abstract info: IUserModle;
}

/** Who sits at the table. */
export abstract class IPlayersModel extends ICollection<IPlayerModel> {}

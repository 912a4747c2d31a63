import { IModel } from '../../framework';

export abstract class ITurnTableModel extends IModel {
  /** Takes the server's counts: hands for a draw, hands still missing, draws to make now. */
  abstract update(needNumValue: number, surplusNumValue: number, availableNum: number): void;
  abstract enableChouJiang(): boolean;
  /** A hand has ended. */
  abstract onSettlement(): void;
  abstract onGameStart(): void;
}

export abstract class ITaskHandler {
  /** Tasks whose reward waits. */
  abstract canGetRewardNum: number;
  abstract reqTaskList(): void;
}

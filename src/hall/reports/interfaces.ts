import type { IModel } from '../../framework';

// errors

/** What can go wrong in a way that the operators want to know. */
export enum ErrorPoint {
  NorvikConfig = 0,
  WeChatLogin = 1,
  AutoLogin = 2,
  Match = 3,
  PlayCard = 4,
  AdvReqNoRes = 5,
  Extract = 6,
  AdvResFail = 7,
}

/** A request that waits for its reply. */
export interface IErrorModel extends IModel {
  key: ErrorPoint;
  /** When the reply is late, in milliseconds of the clock. */
  endTime: number;
}

/** Reports requests that stay without a reply for too long. */
export abstract class IErrorReportHelper {
  abstract init(): void;
  abstract addReport(point: ErrorPoint): void;
  abstract removeReport(point: ErrorPoint): void;
}

/** Sends a text to the log server. */
export abstract class IErrorReport {
  abstract reportError(content: string): void;
}

// what players do

/** Reports how long the player stays on a page. */
export abstract class IPopEnent {
  abstract Start(name: string): void;
  abstract End(name: string): void;
}

/** Reports rounds. */
export abstract class IGameEvent {
  abstract Start(): void;
  abstract End(isWin: boolean): void;
}

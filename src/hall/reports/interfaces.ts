import type { IModel } from '../../framework';

// errors

/** Failures that are reported to the operators. */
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

/** A request that has no reply yet. If the reply takes too long, the request is reported as an error. */
export interface IErrorModel extends IModel {
  key: ErrorPoint;
  /** Deadline for the reply, on the same scale as `clock.now()`. */
  endTime: number;
}

/** Sends an error report if the reply to a request takes too long. */
export abstract class IErrorReportHelper {
  abstract init(): void;
  abstract addReport(point: ErrorPoint): void;
  abstract removeReport(point: ErrorPoint): void;
}

/** Sends a message to the log server. */
export abstract class IErrorReport {
  abstract reportError(content: string): void;
}

// player activity

/** Reports the start and the end of each visit to a page. */
export abstract class IPopEnent {
  abstract Start(name: string): void;
  abstract End(name: string): void;
}

/** Reports the start and the result of each round. */
export abstract class IGameEvent {
  abstract Start(): void;
  abstract End(isWin: boolean): void;
}

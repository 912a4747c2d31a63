/*
 * Turns analytics calls into JSON texts for the host, or into log lines where there is no host. In
 * `SdkEvent`, general events go through `reportData`, and the named events through
 * `reportCoreData`, each with its parameters in one object. Events about a level first pass
 * `reportLevel`, which removes empty values. Nothing is stored or returned, so the calls need no
 * order, and a failed host call does not reach the caller.
 */
import { log } from '../engine';
import { AutoBind } from '../framework';
import { tell } from './hostCalls';
import { ISdkEvent, type ReportData } from './interfaces';

/** An event that affects which advertisements the player sees. */
interface IReportCooreData {
  eventName: string;
  /**
   * Either one object in an array, or null for an event without parameters. JSON keeps null,
   * whereas it would drop an undefined `param`.
   */
  param: [object] | null;
}

/** Sends analytics events to the host application. */
@AutoBind(ISdkEvent)
export class SdkEvent implements ISdkEvent {
  init(): void {}

  reportData({ eventName, param }: ReportData): void {
    // Copies just these two fields, so other properties of the argument do not reach the host.
    tell('reportData', JSON.stringify({ eventName, param }));
  }

  reportCoreData(record: IReportCooreData): void {
    tell('reportCoreData', JSON.stringify(record));
  }

  appLaunch(): void {
    this.reportCoreData({ eventName: 'app_launch', param: null });
  }

  questionnaire(answer_list: unknown): void {
    this.reportCoreData({ eventName: 'questionnaire', param: [{ answer_list }] });
  }

  userLevel(level: string, user_id: string): void {
    // Values are sent as they are: an empty `level` arrives as "", unlike in the events that use
    // `reportLevel`.
    this.reportCoreData({ eventName: 'user_level', param: [{ level, user_id }] });
  }

  userBalance(coin_balance: string, user_id: string): void {
    this.reportCoreData({ eventName: 'user_balance', param: [{ coin_balance, user_id }] });
  }

  relive(level_id: string, resource_id?: string, answer_time?: string): void {
    this.reportLevel('relive', { level_id, resource_id, answer_time });
  }

  successLevel(level_id: string, resource_id?: string, answer_time?: string): void {
    this.reportLevel('success_level', { level_id, resource_id, answer_time });
  }

  failedLevel(level_id: string, resource_id?: string, answer_time?: string): void {
    this.reportLevel('failed_level', { level_id, resource_id, answer_time });
  }

  gameLevel(level: string, level_id: string, resource_id?: string): void {
    this.reportLevel('game_level', { level, level_id, resource_id });
  }

  cashOut(amount: string, code: string | number, message: string): void {
    this.reportCoreData({ eventName: 'cash_out', param: [{ amount, code, message }] });
  }

  completeRegistration(user_id: string, code: string): void {
    this.reportCoreData({ eventName: 'complete_registration', param: [{ user_id, code }] });
  }

  startRegistration(): void {
    this.reportCoreData({ eventName: 'start_registration', param: null });
  }

  bLeavePage(duration: string, page_id: string): void {
    this.reportCoreData({ eventName: 'b_leave_page', param: [{ duration, page_id }] });
  }

  /** Sends an event without its empty parameters. */
  private reportLevel(eventName: string, params: Record<string, string | undefined>): void {
    // Drops undefined and "", but keeps the text "0". For example, `level_id` "t1" with no
    // `resource_id` and an `answer_time` of "0" gives `{"level_id":"t1","answer_time":"0"}`.
    const given = Object.entries(params).filter(([, value]) => value);
    this.reportCoreData({ eventName, param: [Object.fromEntries(given)] });
  }
}

/** Logs analytics events instead of sending them. Used on desktop computers, where there is no host. */
export class NoneSdkEvent implements ISdkEvent {
  /**
   * These three methods do nothing and write no log line.
   */
  init(): void {}
  relive(): void {}
  startRegistration(): void {}

  reportData(reportData: ReportData): void {
    log('reportData', reportData);
  }

  questionnaire(sdkData: unknown): void {
    log('questionnaire', sdkData);
  }

  /**
   * Logs the values in call order, without parameter names or filtering.
   */
  userLevel(...given: string[]): void {
    log('userLevel', ...given);
  }

  userBalance(...given: string[]): void {
    log('userBalance', ...given);
  }

  successLevel(...given: string[]): void {
    log('successLevel', ...given);
  }

  failedLevel(...given: string[]): void {
    log('failedLevel', ...given);
  }

  gameLevel(...given: string[]): void {
    log('gameLevel', ...given);
  }

  cashOut(...given: (string | number)[]): void {
    log('cashOut', ...given);
  }

  completeRegistration(...given: string[]): void {
    log('completeRegistration', ...given);
  }
}

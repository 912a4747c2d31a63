import { Component, device } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { tell } from './hostCalls';
import { ISdkEvent, type ReportData } from './interfaces';

/** A key event, on which the delivery of advertisements depends. */
interface IReportCooreData {
  eventName: string;
  param: [object] | null;
}

/** Hands analytics events to the host. */
export class ReportManager extends ISdkEvent {
  init(): void {}

  reportCoreData({ eventName, param }: IReportCooreData): void {
    tell('reportCoreData', JSON.stringify({ eventName, param }));
  }

  reportData({ eventName, param }: ReportData): void {
    tell('reportData', JSON.stringify({ eventName, param }));
  }

  appLaunch(): void {
    this.reportCoreData({ eventName: 'app_launch', param: null });
  }
}

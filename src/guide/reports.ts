/*
 * Reports the start and the end of a guide to the host under the guide's id, on Android only;
 * elsewhere both functions do nothing.
 */
import { device } from '../engine';
import { objectMgr } from '../framework';
import { ISdkEvent } from '../host';

function report(eventName: string, id: number): void {
  if (device.os !== 'android') return;
  const param = [{ paramName: 'guide_id', paramValue: `${id}` }];
  objectMgr.Single(ISdkEvent).reportData({ eventName, param });
}

export const reportShowGuide = (id: number) => report('show_guide', id);
export const reportFinishGuide = (id: number) => report('finish_guide', id);

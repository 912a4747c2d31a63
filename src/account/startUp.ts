// Start-up, step 2: what lasts as long as the application. Next, in the same scene: updates/launchScene.ts.

import { Component } from '../engine';
import { type IBinder, IDebugInfo, objectMgr } from '../framework';
import { IErrorReportHelper } from '../hall/reports/interfaces';
import { ISdkLogin } from '../host';
import { IClinetLocalData } from './interfaces';

/** Stands in the first scene only. */
export class Initor extends Component {
  /** Their order is that in which the observers of an event are called. */
  binders: (new () => IBinder)[] = [];

  start(): void {
    for (const Binder of this.binders) new Binder().Bind();
    objectMgr.Single(IDebugInfo).destroy();
    objectMgr.Single(IClinetLocalData).init();
    objectMgr.Single(ISdkLogin).HideLoading();
    objectMgr.Single(IErrorReportHelper).init();
  }
}

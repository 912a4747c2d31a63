// Start-up, step 2: set up the services that outlive every scene. Next: updates/launchScene.ts.

import { Component } from '../engine';
import { type IBinder, IDebugInfo, objectMgr } from '../framework';
import { IErrorReportHelper } from '../hall/reports/interfaces';
import { ISdkLogin } from '../host';
import { IClinetLocalData } from './interfaces';

/** Runs once, in the first scene. */
export class Initor extends Component {
  /** Observers of an event are called in the order of these binders. */
  binders: (new () => IBinder)[] = [];

  start(): void {
    for (const Binder of this.binders) new Binder().Bind();
    objectMgr.Single(IDebugInfo).destroy();
    objectMgr.Single(IClinetLocalData).init();
    objectMgr.Single(ISdkLogin).HideLoading();
    objectMgr.Single(IErrorReportHelper).init();
  }
}

// Start-up: runs the binders and sets up the services that all scenes share. Next: updates/launchScene.ts.

import { Component } from '../engine';
import { type IBinder, IDebugInfo, objectMgr } from '../framework';
import { IErrorReportHelper } from '../hall/reports/interfaces';
import { IClinetLocalData } from './interfaces';

/** Sets up the shared services. Only the first scene contains this component. */
export class Initor extends Component {
  /** Each binder registers observers of events. The observers are called in the order of the binders. */
  binders: (new () => IBinder)[] = [];

  start(): void {
    for (const Binder of this.binders) new Binder().Bind();
    objectMgr.Single(IDebugInfo).destroy();
    objectMgr.Single(IClinetLocalData).init();
    objectMgr.Single(IErrorReportHelper).init();
  }
}

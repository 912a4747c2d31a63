import { type Button, Component, clock, log } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IOwnUserBus, IUserView } from '../../table/seats/interfaces';
import { IExtractPageBus, IExtractReq } from './interfaces';

/** In seconds. */
const REPAINT_DELAY = 1;

/** Leads to the withdrawal page, which opens when the server answers. */
export class OpenExtractBtnComp extends Component {
  openBtn!: Button;
  /** With 1 the page selects the first tier that it shows, else the first one of the server's list. */
  extractBtnId = 0;

  start(): void {
    this.openBtn.node.on('click', () => {
      objectMgr.Single(IExtractPageBus).openFrom = this.extractBtnId;
      log(objectMgr.GetNewedObjects(IUserView));
      send(IExtractReq);
      clock.after(REPAINT_DELAY, () => objectMgr.Single(IOwnUserBus).Update());
    });
  }
}

import { type Button, Component, clock, log } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IOwnUserBus, IUserView } from '../../table/seats/interfaces';
import { IExtractPageBus, IExtractReq } from './interfaces';

/** Seconds between a click and the update of the displayed player data. */
const UPDATE_DELAY = 1;

/** Requests the withdrawal page, which opens when the server replies. */
export class OpenExtractBtnComp extends Component {
  openBtn!: Button;
  /** 1 selects the first available tier. Other values select the server's first tier, if it is available. */
  extractBtnId = 0;

  start(): void {
    this.openBtn.node.on('click', () => {
      objectMgr.Single(IExtractPageBus).openFrom = this.extractBtnId;
      log(objectMgr.GetNewedObjects(IUserView));
      send(IExtractReq);
      clock.after(UPDATE_DELAY, () => objectMgr.Single(IOwnUserBus).Update());
    });
  }
}

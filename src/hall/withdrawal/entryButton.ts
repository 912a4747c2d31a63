import { type Button, Component, clock, log } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IOwnUserBus, IUserView } from '../../table/seats/interfaces';
import { IExtractPageBus, IExtractReq } from './interfaces';

/** Seconds between a click and the update of the displayed player data. */
const UPDATE_DELAY = 1;

/** Requests the withdrawal page, which opens when the server replies. */
export class OpenExtractBtnComp extends Component {
  openBtn!: Button;
  /**
   * Defines which tier is selected when the page opens. 1: the first tier that is not used up.
   * Any other value: the first tier in the server's list, or none if that tier is used up.
   */
  extractBtnId = 0;

  start(): void {
    this.openBtn.node.on('click', () => {
      Object.assign(objectMgr.Single(IExtractPageBus), { openFrom: this.extractBtnId, isAwaited: true });
      log(objectMgr.GetNewedObjects(IUserView));
      send(IExtractReq);
      clock.after(UPDATE_DELAY, () => objectMgr.Single(IOwnUserBus).Update());
    });
  }
}

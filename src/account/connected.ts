import { IAutoLoginReqProto, INorvikHeader, IReconnect } from '../connection';
import { device, log } from '../engine';
import { autoJoin, IConnect, type IProtoDealer, objectMgr, send } from '../framework';
import { IRequestedTiers } from '../hall/withdrawal/interfaces';
import { IClinetLocalData, IInitPrivacy } from './interfaces';

/** The socket is open: the player is logged in again if he was, else the way to the login begins. */
@autoJoin(IConnect)
export class ConnectDealer implements IProtoDealer<IConnect> {
  Deal(): void {
    objectMgr.Single(IRequestedTiers).Clear(); // what the last socket was asked gets no answer
    const reconnect = objectMgr.Single(IReconnect);
    log('ConnectDealer', reconnect.isRun);
    if (reconnect.isRun) {
      if (this.canReLogin()) send(IAutoLoginReqProto);
      else reconnect.Stop();
    }
    objectMgr.Single(IInitPrivacy).init();
  }

  /** In a desktop browser the server gives whoever comes an account. */
  private canReLogin(): boolean {
    const isKnown = device.os === 'browser' || objectMgr.Single(INorvikHeader).user_id !== '';
    return isKnown && objectMgr.Single(IClinetLocalData).getAgreePrivaty();
  }
}

import { IHeartbeat, ILoginBus, type LoginAnswer } from '../../connection';
import { clock, log, type Timer } from '../../engine';
import { AutoBind, type INet, objectMgr } from '../../framework';
import { ITableInfoBus } from '../messages/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, IStartGameTri, ITableBus } from './interfaces';

@AutoBind(ILoginBus)
export class LoginBus extends ILoginBus {
  /** What the latest login leads to. */
  private next?: Timer;

  Process(_net: INet, answer: LoginAnswer): void {
    log('LoginBus');
    objectMgr.Single(IHeartbeat).Start();
    objectMgr.Single(IOwnUserModel).userId = answer.uid;
    this.next?.stop();
    this.next = objectMgr.Single(ITableInfoBus).isInTable
      ? clock.after(1, () => objectMgr.Single(IStartGameTri).Run(true))
      : clock.after(0.1, () => objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby));
    objectMgr.Single(ITableBus).TryClear(); // the round may have ended while the connection was down
  }
}

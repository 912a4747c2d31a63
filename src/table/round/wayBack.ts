import { IHeartbeat, ILoginBus, type LoginAnswer } from '../../connection/interfaces';
import { log } from '../../engine';
import { AutoBind, type INet, objectMgr } from '../../framework';
import { ITableInfoBus } from '../messages/interfaces';
import { IBgmBus, IOwnUserModel } from '../seats/interfaces';
import { AppUIType, IStartGameTri, ITableBus } from './interfaces';

@AutoBind(ILoginBus)
export class LoginBus extends ILoginBus {
  Process(_net: INet, answer: LoginAnswer): void {
    log('LoginBus');
    objectMgr.Single(IHeartbeat).Start(20);
    objectMgr.Single(IOwnUserModel).userId = answer.uid;
    if (objectMgr.Single(ITableInfoBus).isInTable) {
      setTimeout(() => objectMgr.Single(IStartGameTri).Run(true), 1000);
    } else {
      setTimeout(() => objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby), 100);
    }
    objectMgr.Single(ITableBus).TryClear(); // the hand may have ended while the connection was down
  }
}

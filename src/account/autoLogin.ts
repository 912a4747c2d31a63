import {
  IAutoLoginReqProto,
  IAutoLoginResProto,
  IDelayRunner,
  INorvikHeader,
  IReconnect,
  readReply,
} from '../connection';
import { log, stage } from '../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { ITableInfoBus } from '../table/messages/interfaces';
import { ITips } from '../toolkit';
import { IClinetLocalData, IInitPrivacy, IJumpSceneManager, ILoginProcesser } from './interfaces';

@autoJoin(IAutoLoginResProto)
export class AutoLoginResProtoDealer implements IProtoDealer<IAutoLoginResProto> {
  /** How many empty replies in a row are still answered with another request. */
  private retries = 0;

  Deal(net: INet, reply?: IAutoLoginResProto): void {
    const answer = reply?.valur;
    if (!answer) {
      this.forgetLogin();
      return;
    }
    log('自动登陆回来了');
    if (answer.jsonResp.length === 0) {
      if (this.retries-- > 0) send(IAutoLoginReqProto);
      else this.forgetLogin();
      return;
    }
    this.retries = 3;
    const json = readReply<{ user_id?: string | number; token?: string }>(answer);
    if (json?.code === 0) {
      const { user_id, token } = json.data ?? {};
      if (!user_id || !token) return;
      Object.assign(objectMgr.Single(INorvikHeader), { user_id: `${user_id}`, token, uid: answer.uid });
      objectMgr.Single(ITableInfoBus).Update(answer);
      this.enter(net, reply);
    } else if (json?.code === 12101) {
      objectMgr.Single(ITips).show({ content: '网络异常，请稍后再试', canCancel: false, showSureBtn: false });
    } else if (json) {
      this.refuse();
      console.error('登陆失败:', json.code);
    }
  }

  private enter(net: INet, reply: IAutoLoginResProto): void {
    objectMgr.Single(ITips).hide(); // may tell of an earlier try
    objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IInitPrivacy).setState(true);
    objectMgr.Single(IDelayRunner).Start();
  }

  /** The stored login goes only when it fails at the login itself: in the hall the fault may pass. */
  private refuse(): void {
    if (stage.sceneName !== 'loadingScene') {
      this.jumpLoading();
      return;
    }
    objectMgr.Single(IClinetLocalData).clearUserIdTokenData();
    this.showLogin();
  }

  private forgetLogin(): void {
    objectMgr.Single(IClinetLocalData).clearUserIdTokenData();
    this.jumpLoading();
  }

  private jumpLoading(): void {
    objectMgr.Single(IReconnect).Stop(); // now: the line may be lost again before the scene is there
    objectMgr.Single(IJumpSceneManager).jumpLoading(() => {
      log('回到登陆界面,开始login按钮');
      objectMgr.Single(ILoginProcesser).setActive(true);
    });
  }

  private showLogin(): void {
    objectMgr.Single(IReconnect).Stop(); // its overlay would lie over the panel
    objectMgr.Single(ILoginProcesser).setActive(true);
  }
}

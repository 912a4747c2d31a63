// Start-up: handles the reply to a login with WeChat. Next: realNameGate.ts.

import {
  IDelayRunner,
  INorvikHeader,
  IReconnect,
  IRedirectedLogin,
  IWeChatLoginReq,
  IWeChatLoginResProto,
  type LoginReply,
} from '../connection';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr } from '../framework';
import { ISdkEvent, ISdkLogin } from '../host';
import { proto } from '../protocol';
import { ITableInfoBus } from '../table/round/interfaces';
import { ITips } from '../toolkit';
import { IClinetLocalData, IJumpSceneManager, ILoginProcesser } from './interfaces';
import { readLogin } from './loginReply';
import { logInLater } from './startWatch';

/** The login request that the server has not answered. It is sent again when the connection next opens. */
export const wechatLogin: { unanswered?: IWeChatLoginReq } = {};

@autoJoin(IWeChatLoginResProto)
export class WeChatLoginProtoDealer implements IProtoDealer<IWeChatLoginResProto> {
  Deal(net: INet, reply?: IWeChatLoginResProto): void {
    wechatLogin.unanswered = undefined;
    objectMgr.Single(IReconnect).Stop(); // also hides the overlay
    if (!reply?.valur || Object.keys(reply.valur).length === 0) {
      this.showFailure('服务器错误, valur数据为{}');
      return;
    }
    const { code, message, login } = readLogin(reply.valur);
    if (login) {
      keepLogin(login);
      objectMgr.Single(ITableInfoBus).Update(reply.valur);
      objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
      objectMgr.Single(IDelayRunner).Start();
    } else if (code === 12101) logInLater(IWeChatLoginReq);
    else if (code) this.showFailure(`code${code},message${message}`);
    else this.showFailure('服务器错误,jsonResp数据为{}');
  }

  /** The login panel stays open, so that the player can try again. */
  private showFailure(reason: string): void {
    objectMgr.Single(ISdkLogin).ShowToast(reason);
  }
}

function keepLogin(login: { user_id: string; token: string }): void {
  objectMgr.Single(ITips).hide(); // closes the error message from an earlier login attempt
  const stored = objectMgr.Single(IClinetLocalData);
  stored.setUserId(login.user_id);
  stored.setToken(login.token);
  Object.assign(objectMgr.Single(INorvikHeader), login);
  objectMgr.Single(ILoginProcesser).setActive(false);
  objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_login_success' });
  objectMgr.Single(ISdkEvent).completeRegistration(login.user_id, '0');
}

/**
 * The client logs in to the other server with this login instead of repeating its request. A code from WeChat is only
 * valid once, and a browser would get another account.
 */
@AutoBind(IRedirectedLogin)
export class RedirectedLogin implements IRedirectedLogin {
  Keep({ valur }: LoginReply): void {
    const login = valur && readLogin(valur).login;
    if (!login) return;
    if (valur instanceof proto.AckWechatLogin) {
      wechatLogin.unanswered = undefined;
      keepLogin(login);
    } else Object.assign(objectMgr.Single(INorvikHeader), login);
  }
}

// Start-up: handles the reply to a login with WeChat. Next: realNameGate.ts.

import { IDelayRunner, INorvikHeader, IWeChatLoginReq, IWeChatLoginResProto, readReply } from '../connection';
import { autoJoin, type INet, type IProtoDealer, objectMgr } from '../framework';
import { ISdkEvent, ISdkLogin } from '../host';
import { ITableInfoBus } from '../table/round/interfaces';
import { ILoadingBus, ITips } from '../toolkit';
import { IClinetLocalData, IJumpSceneManager, ILoginProcesser } from './interfaces';
import { logInLater } from './startWatch';

/** The login request that the server has not answered. It is sent again when the connection next opens. */
export const wechatLogin: { unanswered?: IWeChatLoginReq } = {};

@autoJoin(IWeChatLoginResProto)
export class WeChatLoginProtoDealer implements IProtoDealer<IWeChatLoginResProto> {
  Deal(net: INet, reply?: IWeChatLoginResProto): void {
    wechatLogin.unanswered = undefined;
    objectMgr.Single(ILoadingBus).Hide();
    if (!reply?.valur || Object.keys(reply.valur).length === 0) {
      this.showFailure('服务器错误, valur数据为{}');
      return;
    }
    const json = readReply<{ user_id?: number; token?: string }>(reply.valur);
    const { user_id, token } = json?.data ?? {};
    if (json?.code === 0 && user_id && token) this.enter(net, reply, String(user_id), token);
    else if (json?.code === 12101) logInLater(IWeChatLoginReq);
    else if (json?.code) this.showFailure(`code${json.code},message${json.message}`);
    else this.showFailure('服务器错误,jsonResp数据为{}');
  }

  /** The login panel stays open, so that the player can try again. */
  private showFailure(reason: string): void {
    objectMgr.Single(ISdkLogin).ShowToast(reason);
  }

  private enter(net: INet, reply: IWeChatLoginResProto, user_id: string, token: string): void {
    objectMgr.Single(ITips).hide(); // closes the error message from an earlier login attempt
    const stored = objectMgr.Single(IClinetLocalData);
    stored.setUserId(user_id);
    stored.setToken(token);
    Object.assign(objectMgr.Single(INorvikHeader), { user_id, token });
    if (reply.valur) objectMgr.Single(ITableInfoBus).Update(reply.valur);
    objectMgr.Single(ILoginProcesser).setActive(false);
    objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
    objectMgr.Single(IDelayRunner).Start();
    objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_login_success' });
    objectMgr.Single(ISdkEvent).completeRegistration(user_id, '0');
  }
}

// Start-up: logs in. Next: realNameGate.ts, or on Android loginPanel.ts if no valid login is stored.

import {
  awaitReply,
  IAutoLoginReqProto,
  IAutoLoginResProto,
  IDelayRunner,
  INorvikHeader,
  IReconnect,
  IWeChatLoginReq,
  isAwaited,
} from '../connection';
import { device, log, stage } from '../engine';
import { autoJoin, IConnect, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IPendingClaims } from '../hall/rewards/interfaces';
import { IExtractPageBus } from '../hall/withdrawal/interfaces';
import { ITableInfoBus } from '../table/round/interfaces';
import { ITips } from '../toolkit';
import {
  IClinetLocalData,
  IInitNorvikUserConfig,
  IInitPrivacy,
  IJumpSceneManager,
  IJumpToMain,
  ILoginProcesser,
  INorvikUserConfigRes,
} from './interfaces';
import { readLogin } from './loginReply';
import { acceptConnection, logInLater } from './startWatch';
import { wechatLogin } from './wechatLogin';

/** The stored token that the latest automatic login contained, or null if there was none. */
let sentToken: string | null = null;

const storedToken = () => objectMgr.Single(IClinetLocalData).getToken();

/** Logs in with the stored login. In a browser, which has none, the server creates a new account. */
export function logIn(): void {
  sentToken = storedToken();
  send(IAutoLoginReqProto);
}

export const isLoggingIn = () => isAwaited(IAutoLoginReqProto) || isAwaited(IWeChatLoginReq);

/** Deletes the stored login, unless its token was not sent because the client could not read it. */
function deleteSentLogin(): void {
  if (sentToken) objectMgr.Single(IClinetLocalData).clearUserIdTokenData();
}

/** Starts a login each time the connection opens. */
@autoJoin(IConnect)
export class ConnectDealer implements IProtoDealer<IConnect> {
  Deal(): void {
    if (!acceptConnection()) return;
    // The server does not reply to requests from a previous connection.
    objectMgr.Single(IPendingClaims).Clear();
    objectMgr.Single(IExtractPageBus).isAwaited = false;
    const reconnect = objectMgr.Single(IReconnect);
    log('ConnectDealer', reconnect.isRun);
    if (stage.sceneName !== 'loadingScene') wechatLogin.unanswered = undefined; // the stored login is valid
    if (wechatLogin.unanswered) send(IWeChatLoginReq, wechatLogin.unanswered);
    else if (this.canReLogin()) logIn();
    else reconnect.Stop();
    objectMgr.Single(IInitPrivacy).init();
  }

  /** A desktop browser needs no stored login: the server creates a new account for it. */
  private canReLogin(): boolean {
    const isKnown = device.os === 'browser' || objectMgr.Single(INorvikHeader).user_id !== '';
    return isKnown && objectMgr.Single(IClinetLocalData).getAgreePrivaty();
  }
}

/** Logs in when the server has received the device data. If no login is stored, shows the login panel. */
@autoJoin(INorvikUserConfigRes)
export class NorvikUserConfigResProtoDealer implements IProtoDealer<INorvikUserConfigRes> {
  Deal(_net: INet, reply?: INorvikUserConfigRes): void {
    const stored = objectMgr.Single(IClinetLocalData);
    const userId = stored.getUserId();
    const token = stored.getToken();
    const isAnswered = !!reply?.value?.jsonResp.length;
    if (!isAnswered) console.error('服务器错误');
    if (!isAnswered || !(userId || token)) {
      objectMgr.Single(ITips).hide(); // closes the error message from an earlier login attempt
      objectMgr.Single(ILoginProcesser).setActive(true);
      return;
    }
    Object.assign(objectMgr.Single(INorvikHeader), { user_id: userId ?? '', token: token ?? '' });
    logIn();
    objectMgr.Single(IInitNorvikUserConfig).setIsSend(false);
  }
}

@autoJoin(IAutoLoginResProto)
export class AutoLoginResProtoDealer implements IProtoDealer<IAutoLoginResProto> {
  /** How many more times the client repeats the login if the server sends an empty reply. */
  private retries = 0;

  Deal(net: INet, reply?: IAutoLoginResProto): void {
    // The reply concerns an old login if the player has logged in with WeChat in the meantime.
    if (storedToken() !== sentToken) {
      logIn();
      return;
    }
    const answer = reply?.valur;
    if (!answer) {
      this.forgetLogin();
      return;
    }
    log('自动登陆回来了');
    if (answer.jsonResp.length === 0) {
      if (this.retries-- > 0) logIn();
      else this.forgetLogin();
      return;
    }
    this.retries = 3;
    const { code, login } = readLogin(answer);
    if (login) {
      Object.assign(objectMgr.Single(INorvikHeader), login, { uid: answer.uid });
      objectMgr.Single(ITableInfoBus).Update(answer);
      this.enter(net, reply);
    } else if (code === 12101) {
      logInLater(IAutoLoginReqProto);
    } else if (code) {
      this.onRejected();
      console.error('登陆失败:', code);
    } else {
      awaitReply(IAutoLoginReqProto, 0); // the reply may be the error page of a gateway
    }
  }

  private enter(net: INet, reply: IAutoLoginResProto): void {
    objectMgr.Single(ITips).hide(); // closes the error message from an earlier login attempt
    objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IInitPrivacy).setState(true);
    objectMgr.Single(IDelayRunner).Start();
  }

  private onRejected(): void {
    if (stage.sceneName !== 'loadingScene') {
      // Keep the stored login, because the server may accept it later.
      this.jumpLoading();
      return;
    }
    deleteSentLogin();
    this.showLogin();
  }

  private forgetLogin(): void {
    deleteSentLogin();
    this.jumpLoading();
  }

  private jumpLoading(): void {
    this.cancelLogin();
    objectMgr.Single(IJumpSceneManager).jumpLoading(() => {
      log('回到登陆界面,开始login按钮');
      // Do not use `showLogin` here. It would stop a reconnection that started while the scene was loading.
      objectMgr.Single(ILoginProcesser).setActive(true);
    });
  }

  private showLogin(): void {
    this.cancelLogin();
    objectMgr.Single(ILoginProcesser).setActive(true);
  }

  /** Stops everything that could cover or replace the login panel. */
  private cancelLogin(): void {
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IJumpToMain).stop();
    objectMgr.Single(ITips).hide();
  }
}

import {
  IAutoLoginReqProto,
  IAutoLoginResProto,
  IDelayRunner,
  INorvikHeader,
  IReconnect,
  onLostReply,
  readReply,
} from '../connection';
import { device, log, stage } from '../engine';
import { autoJoin, IClose, IConnect, type INet, type IProtoDealer, objectMgr, send } from '../framework';
import { IPendingClaims } from '../hall/rewards/interfaces';
import { IRequestedTiers } from '../hall/withdrawal/interfaces';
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

/** Called whenever the connection opens. Starts the first login, or logs in again after a reconnection. */
@autoJoin(IConnect)
export class ConnectDealer implements IProtoDealer<IConnect> {
  Deal(): void {
    // Forget the pending requests, because the server will not reply to requests from the old connection.
    objectMgr.Single(IRequestedTiers).Clear();
    objectMgr.Single(IPendingClaims).Clear();
    const reconnect = objectMgr.Single(IReconnect);
    log('ConnectDealer', reconnect.isRun);
    if (reconnect.isRun) {
      if (this.canReLogin()) send(IAutoLoginReqProto);
      else reconnect.Stop();
    }
    objectMgr.Single(IInitPrivacy).init();
  }

  /** In a desktop browser, players need no stored login, because the server can create a new account. */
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
      objectMgr.Single(ILoginProcesser).setActive(true);
      return;
    }
    Object.assign(objectMgr.Single(INorvikHeader), { user_id: userId ?? '', token: token ?? '' });
    send(IAutoLoginReqProto);
    objectMgr.Single(IInitNorvikUserConfig).setIsSend(false);
  }
}

// If the login reply is lost, close the connection. The client then reconnects and logs in again.
onLostReply(IAutoLoginReqProto, () => send(IClose));

@autoJoin(IAutoLoginResProto)
export class AutoLoginResProtoDealer implements IProtoDealer<IAutoLoginResProto> {
  /** Number of remaining retries after empty replies. */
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
    objectMgr.Single(ITips).hide(); // the dialog may still show the error of an earlier login
    objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IInitPrivacy).setState(true);
    objectMgr.Single(IDelayRunner).Start();
  }

  /**
   * Handles a login that the server has rejected. Deletes the stored login only in the login scene, because
   * in the hall the failure may be temporary.
   */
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
    // Do not wait for the scene to load, because the connection may be lost again in the meantime.
    this.endLogin();
    objectMgr.Single(IJumpSceneManager).jumpLoading(() => {
      log('回到登陆界面,开始login按钮');
      objectMgr.Single(ILoginProcesser).setActive(true);
    });
  }

  private showLogin(): void {
    this.endLogin();
    objectMgr.Single(ILoginProcesser).setActive(true);
  }

  /**
   * Stops the reconnection and the loading of the hall. Otherwise, the reconnection overlay would cover the
   * login panel, or the hall would replace the panel.
   */
  private endLogin(): void {
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IJumpToMain).stop();
  }
}

import {
  IAutoLoginReqProto,
  IAutoLoginResProto,
  IDelayRunner,
  INorvikHeader,
  IReconnect,
  readReply,
} from '../connection';
import { device, log, stage } from '../engine';
import { autoJoin, IConnect, type INet, type IProtoDealer, objectMgr, send } from '../framework';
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

/** The first start: who has a login stored is logged in with it, all others see the panel. */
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
    this.endLogin(); // now: the line may be lost again before the scene is there
    objectMgr.Single(IJumpSceneManager).jumpLoading(() => {
      log('回到登陆界面,开始login按钮');
      objectMgr.Single(ILoginProcesser).setActive(true);
    });
  }

  private showLogin(): void {
    this.endLogin();
    objectMgr.Single(ILoginProcesser).setActive(true);
  }

  /** Nothing may cover the login panel, or come in its place. */
  private endLogin(): void {
    objectMgr.Single(IReconnect).Stop();
    objectMgr.Single(IJumpToMain).stop();
  }
}

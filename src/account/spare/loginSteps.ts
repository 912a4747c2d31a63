// Unused: login steps for Android and browsers. The game uses initHost.ts, autoLogin.ts and wechatLogin.ts
// instead.

import { type IAutoLoginResProto, INorvikHeader, readReply } from '../../connection';
import { log, stage } from '../../engine';
import { type INet, objectMgr, send } from '../../framework';
import { ISdkLogin } from '../../host';
import { logIn } from '../autoLogin';
import {
  IClinetLocalData,
  IJumpSceneManager,
  ILoginProcesser,
  INorvikUserConfigReq,
  type INorvikUserConfigRes,
  IPlatformBinder,
} from '../interfaces';
import { IAutoLogin, INorvikConfig, IWechatLogin } from './interfaces';

const showLogin = (show: boolean) => objectMgr.Single(ILoginProcesser).setActive(show);

export class AutoLoginAndroid implements IAutoLogin {
  /** Sends the login request. The encoder of this request adds the stored login. */
  send(): void {
    logIn();
  }

  /**
   * Handles success and refusal. A reply without readable content is ignored, and so is a success
   * that lacks the id or the token.
   */
  complete(net: INet, reply: IAutoLoginResProto): void {
    const json = reply.valur && readReply<{ token?: string; user_id?: string | number }>(reply.valur);
    if (!json) return;
    if (json.code === 0) {
      const { user_id, token } = json.data ?? {};
      if (!user_id || !token) return;
      // The id may arrive as a number and is stored as text, so 7 becomes '7'. The uid comes from
      // the message itself, not from its JSON. The header is filled before the hall is entered.
      Object.assign(objectMgr.Single(INorvikHeader), { user_id: `${user_id}`, token, uid: reply.valur?.uid });
      objectMgr.Single(IJumpSceneManager).jumpMaiin(net, reply);
      log('auto login data =>', json.code); // the other fields are confidential
    } else if (stage.sceneName !== 'loadingScene') {
      console.error('token过期,重新登陆', json.code);
      console.error('微信登陆', json.code);
      objectMgr.Single(IJumpSceneManager).jumpLoading(() => showLogin(true));
    }
  }
}

export class AutoLoginWeb extends AutoLoginAndroid {}

abstract class NorvikConfig extends INorvikConfig {
  /**
   * Uses the configuration reply mainly as a signal to go on: its content is only logged. The next
   * step depends on the stored login. If both the id and the token are there, they go into the
   * header and the login request is sent. If either is empty, the player sees the login panel.
   */
  complete(_net: INet, { value }: INorvikUserConfigRes): void {
    if (!value?.jsonResp.length) {
      console.error('服务器错误');
      return;
    }
    log(readReply(value));
    const stored = objectMgr.Single(IClinetLocalData);
    const user_id = stored.getUserId();
    const token = stored.getToken();
    if (user_id && token) {
      Object.assign(objectMgr.Single(INorvikHeader), { user_id, token });
      logIn();
    } else {
      showLogin(true);
    }
  }
}

export class NorvikConfigAndroid extends NorvikConfig {
  /**
   * Completes the header with the phone's data before it sends the request.
   */
  send(): void {
    const host = objectMgr.Single(ISdkLogin);
    const { device_id, app_key } = host.GetClientInfo();
    const header = objectMgr.Single(INorvikHeader);
    header.device_id = device_id;
    // An empty value from the host keeps what the header already holds, here and in the two lines
    // below. The device id above is overwritten in any case.
    header.did = app_key || header.did;
    header.channel_name = host.GetChannelName() || header.channel_name;
    header.version_name = host.GetVersionName() || header.version_name;
    send(INorvikUserConfigReq);
  }
}

export class NorvikConfigWeb extends NorvikConfig {
  /**
   * Uses fixed values, since this variant does not ask the host application for any data.
   */
  send(): void {
    const nobody = { did: '', device_id: '', version_name: '', channel_name: 'vivo' };
    Object.assign(objectMgr.Single(INorvikHeader), nobody);
    send(INorvikUserConfigReq);
  }
}

export class WechatLoginAndroid implements IWechatLogin {
  /** Opens WeChat. The login request is sent when WeChat returns the authorisation code. */
  send(): void {
    objectMgr.Single(ISdkLogin).WxLogin();
  }

  complete(): void {}
}

/** Logs the player in as a guest, because a browser has no WeChat login. */
export class WechatLoginWeb implements IWechatLogin {
  send(): void {
    this.complete();
  }

  /**
   * The stored login is cleared before the request is sent, because the request's encoder adds
   * whatever is stored. Otherwise the previous player would be logged in instead of a guest.
   */
  complete(): void {
    const stored = objectMgr.Single(IClinetLocalData);
    stored.setUserId('');
    stored.setToken('');
    Object.assign(objectMgr.Single(INorvikHeader), { user_id: '', token: '' });
    showLogin(false);
    objectMgr.Single(IAutoLogin).send();
  }
}

// Loading this module only registers the binder. The three steps become available when Bind is
// called with the platform, and they are chosen together, so Android and browser variants never
// mix.
objectMgr.AddToNewed(IPlatformBinder, {
  Bind(isPhone) {
    objectMgr.BindInterfaceImpl(IAutoLogin, isPhone ? AutoLoginAndroid : AutoLoginWeb);
    objectMgr.BindInterfaceImpl(INorvikConfig, isPhone ? NorvikConfigAndroid : NorvikConfigWeb);
    objectMgr.BindInterfaceImpl(IWechatLogin, isPhone ? WechatLoginAndroid : WechatLoginWeb);
  },
});

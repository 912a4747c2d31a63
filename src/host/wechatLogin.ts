/*
 * Logs the player in with WeChat by way of the host application. `WxLogin` starts to listen and
 * asks the host; the code returns through `callAndroid` as an event, and its handler sends the
 * login request. The HSD id takes a similar path but is kept, so it should have arrived before the
 * login starts.
 */
import { IWeChatLoginReq } from '../connection';
import { device, log } from '../engine';
import { AutoBind, objectMgr, send } from '../framework';
import { EventManager, EventMessage } from './events';
import { ask, tell } from './hostCalls';
import { ISdkLogin, type SdkUserData } from './interfaces';
import { Phone } from './phone';

const messages = EventMessage.sdkLoginMessage;
/**
 * A gender that is not listed is sent as '0'.
 */
const genders: Record<string, string> = { 男: '1', 女: '2' };

/** WeChat login through the host. The ids and codes from WeChat are confidential and must not be logged. */
@AutoBind(ISdkLogin)
export class SdkLogin extends Phone {
  /**
   * Stays empty until the host delivers an id; an empty or null answer does not erase an earlier
   * one.
   */
  private _HSDid = '';
  private _isInitSetUserInfo = true;

  /** Adds callbacks to the object `callAndroid`, which `IAdManager.init` has to create first. */
  init(): void {
    Object.assign(globalThis.callAndroid, {
      // Null becomes an empty string, so that the listeners always receive text.
      onGetWechatCode: (code: string | null) =>
        EventManager.getInstance().dispatchEvent(messages.ON_GET_WECHAT_CODE, code ?? ''),
      onAppStop: () => log('app Stop'),
      onAppStart: () => log('app 启动'),
      onAppPause: () => log('app 退出后台'),
      onAppResume: () => log('app 回到前台'),
      onAppDestory: () => log('app销毁'),
      onBackPressed: () => log('返回键'),
      onHSDidCall: (id: string | null) => {
        log('onHSDidCall回调收到 ==>');
        this._HSDid = id || this._HSDid; // a later request can fail, for example without a network
        EventManager.getInstance().dispatchEvent(messages.ON_HS_DID_CALL, this._HSDid);
      },
    });
  }

  WxLogin(): void {
    // Registered before the request, so that a quick answer is not lost.
    EventManager.getInstance().addEventListener(messages.ON_GET_WECHAT_CODE, this.onGetWechatCode, this);
    tell('wxLogin');
  }

  private onGetWechatCode(access_code: string): void {
    const login = objectMgr.Single(ISdkLogin);
    send(IWeChatLoginReq, {
      access_code,
      platform_name: login.GetClientInfo().os_name,
      black_box: login.GetRequestTDId(),
      bd_did: login.GetHSDid(),
    });
    // Without this, a further code would send another login request.
    EventManager.getInstance().removeEventListener(messages.ON_GET_WECHAT_CODE, this.onGetWechatCode, this);
  }

  SetUserInfo(user_id: string, gender: string, create_time: string): void {
    if (!this._isInitSetUserInfo) return;
    // Set before sending, and never reset: one object sends the player's data once.
    this._isInitSetUserInfo = false;
    const user: SdkUserData = { user_id, gender: genders[gender] ?? '0', create_time };
    tell('setUserInfo', JSON.stringify(user));
  }

  YsdkLogin(): void {
    if (device.os === 'android') log('调用实名认证');
    tell('ysdkLogin');
  }

  GetRequestTDId(): string {
    return ask('requestTDId', '');
  }

  RequestHSDid(): void {
    tell('requestHSDid');
  }

  GetHSDid(): string {
    if (device.os !== 'android') return '';
    log('获取HSDID===>');
    // An early call is only reported; the login goes on with an empty id.
    if (!this._HSDid) console.error('请求requestHSDid回调完成后,在获取HSDid');
    return this._HSDid;
  }
}

/*
 * Carries the game's requests to the host application and brings its answers back. `tell` sends a
 * request without a result, while `ask` returns a value or the given fallback. Slow answers arrive
 * later as calls to `callAndroid`, which `init` extends, and go on as events. A WeChat login
 * therefore runs from `WxLogin` through the host and the event to the login request, which also
 * contains the HSD id that the host must have delivered by then.
 */
import { INorvikHeader, IWeChatLoginReq } from '../connection';
import { device, display, log } from '../engine';
import { AutoBind, objectMgr, send } from '../framework';
import { EventManager, EventMessage } from './events';
import { ask, readRecord, tell } from './hostCalls';
import { ISdkLogin, SdkClientData, type SdkUserData } from './interfaces';

const messages = EventMessage.sdkLoginMessage;
/**
 * Codes that the host receives; `SetUserInfo` sends '0' for any other text.
 */
const genders: Record<string, string> = { 男: '1', 女: '2' };

/** The host's login, device and system services. Ids and codes that it delivers never reach the log. */
@AutoBind(ISdkLogin)
export class SdkLogin extends ISdkLogin {
  /**
   * Empty until the host calls `onHSDidCall`; each call replaces the value.
   */
  private _HSDid = '';
  /**
   * Turns false with the first `SetUserInfo` and is not set again.
   */
  private _isInitSetUserInfo = true;
  /**
   * Checked by `PlayVibrator` only, so changing it does not stop a vibration that is already
   * running.
   */
  private isVibrator = true;

  /** Adds to `callAndroid`, which the advertisements have made before. */
  init(): void {
    // `Object.assign` keeps the callbacks for advertisements, but throws if `callAndroid` does not
    // exist yet.
    Object.assign(globalThis.callAndroid, {
      onGetWechatCode: (code: string) =>
        EventManager.getInstance().dispatchEvent(messages.ON_GET_WECHAT_CODE, code),
      onAppStop: () => log('app Stop'),
      onAppStart: () => log('app 启动'),
      onAppPause: () => log('app 退出后台'),
      onAppResume: () => log('app 回到前台'),
      onAppDestory: () => log('app销毁'),
      onBackPressed: () => log('返回键'),
      // An arrow function, so that `this` is the login object and not `callAndroid`.
      onHSDidCall: (id: string) => {
        log('onHSDidCall回调收到 ==>');
        // Stored before the event goes out, so that a listener can already read the new id with
        // `GetHSDid`.
        this._HSDid = id;
        EventManager.getInstance().dispatchEvent(messages.ON_HS_DID_CALL, id);
      },
    });
  }

  WxLogin(): void {
    // Listens before asking the host, so that even an immediate answer is received.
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
    // Ends this login: another code from the host sends no request until `WxLogin` listens again.
    EventManager.getInstance().removeEventListener(messages.ON_GET_WECHAT_CODE, this.onGetWechatCode, this);
  }

  GetClientInfo(): SdkClientData {
    if (device.os === 'android') {
      const given = readRecord<SdkClientData>('getClientInfo', ask('getClientInfo', '')) ?? {};
      // Turns each value into text, with an empty string for null: {"imei":null,"cpu_core_num":8}
      // gives '' and '8'. Fields that the host omits keep the defaults of `SdkClientData`.
      const texts = Object.entries(given).map(([key, value]) => [key, String(value ?? '')]);
      return Object.assign(new SdkClientData(), Object.fromEntries(texts));
    }
    // Outside Android, the version, device and channel come from the header of the connection, and
    // its `did` serves as `sm_id`. The remaining values are constants.
    const { version_name, device_id, channel_name, did } = objectMgr.Single(INorvikHeader);
    return Object.assign(new SdkClientData(), {
      version_name,
      device_id,
      channel_name,
      sm_id: did,
      oaid: 'YTIwM2E1OTA5ZDQ2OTk3OQ==',
      os_version: '10',
      phone_model: 'TNY-AL00',
      phone_brand: 'HONOR',
      os_name: 'android',
      aid: 'b8dfaeff-6bfb-7db1-df17-4feb37fb4b9a',
      madr: 'MDIwMDAwMDAwMDAw',
    });
  }

  SetUserInfo(user_id: string, gender: string, create_time: string): void {
    // Later calls are dropped even if they carry different data.
    if (!this._isInitSetUserInfo) return;
    this._isInitSetUserInfo = false;
    const user: SdkUserData = { user_id, gender: genders[gender] ?? '0', create_time };
    tell('setUserInfo', JSON.stringify(user));
  }

  YsdkLogin(): void {
    if (device.os === 'android') log('调用实名认证');
    tell('ysdkLogin');
  }

  ShowToast(msg: string): void {
    tell('showToast', msg);
  }

  OpenKefu(
    nikeName: string | undefined,
    avatarImg: string | undefined,
    gender: string | undefined,
    user_id: string,
  ): void {
    tell('openKefu', nikeName ?? '', avatarImg ?? '', gender ?? '', user_id);
  }

  GetRequestTDId(): string {
    return ask('requestTDId', '');
  }

  GetChannelName(): string {
    return ask('getChannelName', '');
  }

  GetVersionName(): string {
    return ask('getVersionName', '1.0.0.0');
  }

  GetVersionCode(): number {
    return ask('getVersionCode', 0);
  }

  OpenVibrator(): void {
    this.isVibrator = true;
  }

  CloseVibrator(): void {
    this.isVibrator = false;
  }

  PlayVibrator(duration: number): void {
    // Comes before the check, so that a call while vibration is disabled still ends a running one.
    tell('cancelVibrator');
    if (this.isVibrator) tell('setVibrator', String(duration));
  }

  GetScreenHeight(): number {
    return ask('getScreenHeight', 0);
  }

  GetStatusBarHeight(): number {
    // The origin is at the bottom, so the rest above the safe area is the height of the bar. With
    // a visible height of 1920 and a safe area from 40 with height 1800, this gives 1920 - 1840 =
    // 80. `getStatusBarHeight`, which differs only in its first letter, asks the host instead.
    const { visible, safe } = display;
    return visible.height - (safe.y + safe.height);
  }

  RequestHSDid(): void {
    tell('requestHSDid');
  }

  GetHSDid(): string {
    if (device.os !== 'android') return '';
    log('获取HSDID===>');
    // Reports a call that came before the host's answer, but the caller still gets the empty
    // string.
    if (!this._HSDid) console.error('请求requestHSDid回调完成后,在获取HSDid');
    return this._HSDid;
  }

  GetDate(): string {
    return ask('getDate', '');
  }

  GetVideoCount(): number {
    return ask('getVideoCount', 0);
  }

  HideLoading(): void {
    tell('hideLoading');
  }

  ShowForceToast(msg: string): void {
    tell('showForceToast', msg);
  }

  getDeviceStatus(): string {
    return ask('getDeviceStatus', '');
  }

  // What else the host offers; no feature asks for it.

  getScreenWidth(): number {
    return ask('getScreenWidth', 0);
  }

  hasNotchInScreen(): boolean {
    return ask('hasNotchInScreen', false);
  }

  /** Height of the notch, in pixels of the screen. */
  getStatusBarHeight(): number {
    return ask('getStatusBarHeight', 0);
  }

  isNetworkAvailable(): number {
    return ask('isNetworkAvailable', 0);
  }

  /** Sends the application to the background. */
  finishActivity(): void {
    tell('finishActivity');
  }

  /** Puts year, month, day, hour, minute and second in place of Y, m, d, H, M and S; "mm" gives "05". */
  dateFormat(fmt: string, date: Date): string {
    const parts = {
      Y: date.getFullYear(),
      m: date.getMonth() + 1,
      d: date.getDate(),
      H: date.getHours(),
      M: date.getMinutes(),
      S: date.getSeconds(),
    };
    // Replaces only the first run of each letter. Padding never shortens a value, so "YY" still
    // gives "2024". The inserted digits cannot match a letter that is replaced later.
    return Object.entries(parts).reduce(
      (text, [letter, value]) =>
        text.replace(new RegExp(`${letter}+`), run => String(value).padStart(run.length, '0')),
      fmt,
    );
  }
}

/*
 * Wraps the host's login, device and system methods. Requests go out through `tell`, which returns
 * nothing, or `ask`, which returns a default outside Android. Later results arrive through the
 * functions that `init` adds to `callAndroid`, so `init` must run before `wxLogin` or
 * `requestHSDid`. The device id is static and shared by all instances, while the vibration switch
 * belongs to one instance.
 */
import { INorvikHeader } from '../connection/interfaces';
import { device, log } from '../engine';
import { objectMgr } from '../framework';
import { EventManager, EventMessage } from './events';
import { ask, readRecord, tell } from './hostCalls';
import { SdkClientData, type SdkUserData } from './interfaces';

const messages = EventMessage.sdkLoginMessage;

/** The host's login, device and system services. Ids and codes that it delivers never reach the log. */
export class LoginManager {
  private static _HSDid = '';
  isVibrator = true;

  /** Adds to `callAndroid`, which the advertisement bridge has made before. */
  init(): void {
    // Throws a TypeError if `callAndroid` does not exist yet. Functions of other features stay in
    // place unless they have the same name.
    Object.assign(globalThis.callAndroid, {
      onGetWechatCode: (code: string) =>
        EventManager.getInstance().dispatchEvent(messages.ON_GET_WECHAT_CODE, code),
      onAppStop: () => log('app Stop'),
      onAppStart: () => log('app 启动'),
      onAppPause: () => log('app 退出后台'),
      onAppResume: () => log('app 回到前台'),
      onAppDestory: () => log('app销毁'),
      onBackPressed: () => log('返回键'),
      onHSDidCall(id: string) {
        log('onHSDidCall回调收到 ==>');
        // Stored before the dispatch, so that a listener that calls `getHSDid` already gets the
        // new id.
        LoginManager._HSDid = id;
        EventManager.getInstance().dispatchEvent(messages.ON_HS_DID_CALL, id);
      },
    });
  }

  setUserInfo({ user_id, gender, create_time }: SdkUserData): void {
    tell('setUserInfo', JSON.stringify({ user_id, gender, create_time }));
  }

  getClientInfo(): SdkClientData {
    if (device.os === 'android') {
      // If the call fails, `ask` returns "", which is not valid JSON. `readRecord` then returns
      // undefined, and the result is a record whose fields are all empty.
      const given = readRecord<SdkClientData>('getClientInfo', ask('getClientInfo', '')) ?? {};
      // Makes every value a string: `{"total_ram": 8, "imei": null}` gives "8" and "".
      const texts = Object.entries(given).map(([key, value]) => [key, String(value ?? '')]);
      return Object.assign(new SdkClientData(), Object.fromEntries(texts));
    }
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

  getScreenWidth(): number {
    // The fallback also selects the return type in the signature: 0 leads to `()I`, and `false` in
    // `hasNotchInScreen` to `()Z`.
    return ask('getScreenWidth', 0);
  }

  getScreenHeight(): number {
    return ask('getScreenHeight', 0);
  }

  hasNotchInScreen(): boolean {
    return ask('hasNotchInScreen', false);
  }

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

  getChannelName(): string {
    return ask('getChannelName', '');
  }

  getVersionName(): string {
    // The default applies outside Android or when the call throws. If the host returns null, the
    // result is "".
    return ask('getVersionName', '1.0.0.0');
  }

  getVersionCode(): number {
    return ask('getVersionCode', 0);
  }

  ysdkLogin(): void {
    if (device.os === 'android') log('调用实名认证');
    tell('ysdkLogin');
  }

  showToast(msg: string): void {
    tell('showToast', msg);
  }

  requestTDId(): string {
    return ask('requestTDId', '');
  }

  wxLogin(): void {
    tell('wxLogin');
  }

  openKefu(
    nikeName: string | undefined,
    avatarImg: string | undefined,
    gender: string | undefined,
    user_id: string,
  ): void {
    // An undefined argument would count as a boolean in the signature, so missing values become ""
    // to keep four text parameters.
    tell('openKefu', nikeName ?? '', avatarImg ?? '', gender ?? '', user_id);
  }

  requestHSDid(): void {
    tell('requestHSDid');
  }

  getHSDid(): string {
    if (device.os !== 'android') return '';
    log('获取HSDID===>');
    if (!LoginManager._HSDid) console.error('请求requestHSDid回调完成后,在获取HSDid');
    return LoginManager._HSDid;
  }

  getDate(): string {
    return ask('getDate', '');
  }

  getVideoCount(): number {
    return ask('getVideoCount', 0);
  }

  hideLoading(): void {
    tell('hideLoading');
  }

  getDeviceStatus(): string {
    return ask('getDeviceStatus', '');
  }

  openVibrator(): void {
    this.isVibrator = true;
  }

  closeVibrator(): void {
    this.isVibrator = false;
  }

  playVibrator(duration: number): void {
    // Sent as text, because a number would put `I` into the signature.
    if (this.isVibrator) tell('setVibrator', String(duration));
  }

  cancelVibrator(): void {
    tell('cancelVibrator');
  }

  showForceToast(msg: string): void {
    tell('showForceToast', String(msg));
  }
}

export const loginManager = new LoginManager();

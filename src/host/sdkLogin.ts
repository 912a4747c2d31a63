import { IWeChatLoginReq } from '../account/interfaces';
import { device, display } from '../engine';
import { AutoBind, NetMgr, objectMgr } from '../framework';
import { EventManager, EventMessage } from './events';
import { ISdkLogin, SdkClientData } from './interfaces';
import { loginManager } from './loginManager';

const messages = EventMessage.sdkLoginMessage;
const genders: Record<string, string> = { 男: '1', 女: '2' };

/** Where there is no host and never will be. */
export class PlatHelper {
  static get isNotSupport(): boolean {
    return device.os === 'browser' || device.os === 'macos';
  }
}

@AutoBind(ISdkLogin)
export class SdkLogin extends ISdkLogin {
  private _isInitSetUserInfo = true;

  init(): void {
    loginManager.init();
  }

  WxLogin(): void {
    EventManager.getInstance().addEventListener(messages.ON_GET_WECHAT_CODE, this.onGetWechatCode, this);
    loginManager.wxLogin();
  }

  private onGetWechatCode(access_code: string): void {
    const login = objectMgr.Single(ISdkLogin);
    NetMgr.GetNet()?.Send(IWeChatLoginReq, {
      access_code,
      platform_name: login.GetClientInfo().os_name,
      black_box: login.GetRequestTDId(),
      bd_did: login.GetHSDid(),
    });
    EventManager.getInstance().removeEventListener(messages.ON_GET_WECHAT_CODE, this.onGetWechatCode, this);
  }

  GetClientInfo(): SdkClientData {
    return loginManager.getClientInfo();
  }

  SetUserInfo(user_id: string, gender: string, create_time: string): void {
    if (!this._isInitSetUserInfo) return;
    this._isInitSetUserInfo = false;
    loginManager.setUserInfo({ user_id, gender: genders[gender] ?? '0', create_time });
  }

  YsdkLogin(): void {
    loginManager.ysdkLogin();
  }

  ShowToast(msg: string): void {
    loginManager.showToast(msg);
  }

  OpenKefu(
    nikeName: string | undefined,
    avatarImg: string | undefined,
    gender: string | undefined,
    user_id: string,
  ): void {
    loginManager.openKefu(nikeName, avatarImg, gender, user_id);
  }

  GetRequestTDId(): string {
    return loginManager.requestTDId();
  }

  GetChannelName(): string {
    return loginManager.getChannelName();
  }

  GetVersionName(): string {
    return loginManager.getVersionName();
  }

  GetVersionCode(): number {
    return loginManager.getVersionCode();
  }

  OpenVibrator(): void {
    loginManager.openVibrator();
  }

  CloseVibrator(): void {
    loginManager.closeVibrator();
  }

  PlayVibrator(duration: number): void {
    loginManager.cancelVibrator();
    loginManager.playVibrator(duration);
  }

  GetScreenHeight(): number {
    return loginManager.getScreenHeight();
  }

  GetStatusBarHeight(): number {
    const { visible, safe } = display;
    return visible.height - (safe.y + safe.height);
  }

  RequestHSDid(): void {
    EventManager.getInstance().addEventListener(messages.ON_HS_DID_CALL, this.onHSDidCall, this);
    loginManager.requestHSDid();
  }

  private onHSDidCall(): void {
    EventManager.getInstance().removeEventListener(messages.ON_HS_DID_CALL, this.onHSDidCall, this);
  }

  GetHSDid(): string {
    return loginManager.getHSDid();
  }

  GetDate(): string {
    return loginManager.getDate();
  }

  GetVideoCount(): number {
    return loginManager.getVideoCount();
  }

  HideLoading(): void {
    loginManager.hideLoading();
  }

  ShowForceToast(msg: string): void {
    loginManager.showForceToast(msg);
  }

  getDeviceStatus(): string {
    return loginManager.getDeviceStatus();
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
    return Object.entries(parts).reduce(
      (text, [letter, value]) =>
        text.replace(new RegExp(`${letter}+`), run => String(value).padStart(run.length, '0')),
      fmt,
    );
  }
}

/** Does nothing and knows next to nothing. */
export class NoneSdkLogin extends ISdkLogin {
  init(): void {}
  WxLogin(): void {}
  SetUserInfo(): void {}
  YsdkLogin(): void {}
  ShowToast(): void {}
  OpenKefu(): void {}
  OpenVibrator(): void {}
  CloseVibrator(): void {}
  PlayVibrator(): void {}
  RequestHSDid(): void {}
  HideLoading(): void {}
  ShowForceToast(): void {}

  GetClientInfo(): SdkClientData {
    return Object.assign(new SdkClientData(), {
      version_name: '1.0.0.0',
      device_id: 'f356c96e-4212-3f86-ab8a-412cbbd49204',
      channel_name: 'oppo',
      sm_id: 'DU_bRsbcpUJg3yIDYUg0Pi5JN3tMq_KnqY0c',
    });
  }

  GetRequestTDId = (): string => '0';
  GetChannelName = (): string => '0';
  GetVersionName = (): string => '0';
  GetVersionCode = (): number => 0;
  GetScreenHeight = (): number => 0;
  GetStatusBarHeight = (): number => 0;
  GetVideoCount = (): number => 0;
  GetHSDid = (): string => '';
  GetDate = (): string => '';
  getDeviceStatus = (): string => '';
}

// Unused: an implementation of `ISdkLogin` for browsers, where there is no host application.

import { type ISdkLogin, SdkClientData } from '../interfaces';

/** Does nothing and returns fixed values. */
export class NoneSdkLogin implements ISdkLogin {
  init(): void {}
  /**
   * Dispatches no event, so a listener that waits for a WeChat code gets none from here.
   */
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
    // Fields not listed here keep the defaults of `SdkClientData`.
    return Object.assign(new SdkClientData(), {
      version_name: '1.0.0.0',
      device_id: 'f356c96e-4212-3f86-ab8a-412cbbd49204',
      channel_name: 'oppo',
      sm_id: 'DU_bRsbcpUJg3yIDYUg0Pi5JN3tMq_KnqY0c',
    });
  }

  /**
   * These are properties of the instance, so they would hide methods of the same name in a
   * subclass.
   */
  GetRequestTDId = (): string => '0';
  GetChannelName = (): string => '0';
  GetVersionName = (): string => '0';
  GetVersionCode = (): number => 0;
  GetScreenHeight = (): number => 0;
  /**
   * Zero leaves a node in place when `SafeAreaToTop` or `UIAdaptation` moves it by this height.
   */
  GetStatusBarHeight = (): number => 0;
  GetVideoCount = (): number => 0;
  GetHSDid = (): string => '';
  GetDate = (): string => '';
  getDeviceStatus = (): string => '';
}

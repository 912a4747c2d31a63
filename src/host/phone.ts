import { INorvikHeader } from '../connection';
import { device, display } from '../engine';
import { objectMgr } from '../framework';
import { ask, readRecord, tell } from './hostCalls';
import { ISdkLogin, SdkClientData } from './interfaces';

/** Functions of the host application for device data, toasts, vibration and customer service. */
export abstract class Phone extends ISdkLogin {
  private isVibrator = true;

  GetClientInfo(): SdkClientData {
    if (device.os === 'android') {
      const given = readRecord<SdkClientData>('getClientInfo', ask('getClientInfo', '')) ?? {};
      const strings = Object.entries(given).map(([key, value]) => [key, String(value ?? '')]);
      return Object.assign(new SdkClientData(), Object.fromEntries(strings));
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
    tell('cancelVibrator');
    if (this.isVibrator) tell('setVibrator', String(duration));
  }

  GetScreenHeight(): number {
    return ask('getScreenHeight', 0);
  }

  GetStatusBarHeight(): number {
    const { visible, safe } = display;
    return visible.height - (safe.y + safe.height);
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

  // Functions of the host that no feature calls yet.

  getScreenWidth(): number {
    return ask('getScreenWidth', 0);
  }

  hasNotchInScreen(): boolean {
    return ask('hasNotchInScreen', false);
  }

  /** Height of the notch, in screen pixels. */
  getStatusBarHeight(): number {
    return ask('getStatusBarHeight', 0);
  }

  isNetworkAvailable(): number {
    return ask('isNetworkAvailable', 0);
  }

  /** Despite its name, only sends the application to the background. */
  finishActivity(): void {
    tell('finishActivity');
  }

  /**
   * Formats a date. The letters Y, m, d, H, M and S in `fmt` stand for year, month, day, hour, minute and
   * second. Repeated letters add leading zeros: in May, "m" results in "5" and "mm" in "05".
   */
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

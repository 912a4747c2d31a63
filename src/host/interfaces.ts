import type { Action1 } from '../framework';

// advertisements

/** What the host tells about the last advertisement; reward claims carry it on. */
export interface IAdInfo {
  cpm: number;
  isApp: string;
  isClose: string;
  source: string;
  unitId: string;
}

export interface RewardVideoCloseIndo {
  /** Without `isReward` the player has skipped the video. */
  data?: { isReward?: boolean };
}

export abstract class IAdManager {
  /** Makes `callAndroid` anew, so whoever adds to it comes later. */
  abstract init(): void;
  /** Absent until the host has told anything; off Android an empty record. */
  abstract getAdInfo(): IAdInfo | undefined;
}

export abstract class IRewardAd {
  /** Off: the reward is granted without a video. */
  abstract isUseAd: boolean;
  /** Fired at the end of each video with whether it was watched. */
  abstract get onClose(): Action1<boolean>;
  /** Called when a video has opened. */
  abstract onShow: (() => void) | undefined;
  /** A video is on its way, and who has asked for it does not know its outcome yet. */
  abstract readonly isPlaying: boolean;
  /** Asked again within 5 s it does nothing, and `onclose` is not called. */
  abstract Show(onclose: (isEnd: boolean) => void): void;
}

export abstract class IInitAd {
  abstract init(): void;
  abstract initOtherSDK(): void;
}

export abstract class ISplashAd {
  abstract Show(): void;
  abstract Close(): void;
}

// login and device

/** What the host knows about itself and the phone. */
export class SdkClientData {
  version_name = '';
  device_id = '';
  channel_name = '';
  device_serial = '';
  nonce_str = '';
  box_pkg_name = '';
  imei = '';
  oaid = '';
  Latitude = '';
  Longitude = '';
  os_version = '';
  phone_model = '';
  phone_brand = '';
  os_name = '';
  device_type = '';
  session_id = '';
  network_type = '';
  app_key = '';
  aid = '';
  madr = '';
  /** The anti-fraud id. */
  sm_id = '';
  ii = '';
  rii = '';
  wmr = '';
  phone_manufacturer = '';
  total_ram = '';
  cpu_core_num = '';
  cpu_info = '';
}

export interface SdkUserData {
  user_id: string;
  /** "0" not given, "1" male, "2" female. */
  gender: string;
  /** yyyy-MM-dd HH:mm:ss */
  create_time: string;
}

export abstract class ISdkLogin {
  abstract init(): void;
  /** Asks for a WeChat authorisation; the login request follows when its code arrives. */
  abstract WxLogin(): void;
  abstract GetClientInfo(): SdkClientData;
  /** Reports the player to the host, once per process. `gender` as the platform gives it: "男", "女". */
  abstract SetUserInfo(user_id: string, gender: string, create_time: string): void;
  abstract YsdkLogin(): void;
  abstract ShowToast(msg: string): void;
  abstract OpenKefu(
    nikeName: string | undefined,
    avatarImg: string | undefined,
    gender: string | undefined,
    user_id: string,
  ): void;
  /** The anti-fraud key, made anew by the host at each call. */
  abstract GetRequestTDId(): string;
  abstract GetChannelName(): string;
  abstract GetVersionName(): string;
  abstract GetVersionCode(): number;
  abstract OpenVibrator(): void;
  abstract CloseVibrator(): void;
  abstract PlayVibrator(duration: number): void;
  abstract GetScreenHeight(): number;
  /** Height of the strip above the safe area, in design units. */
  abstract GetStatusBarHeight(): number;
  abstract RequestHSDid(): void;
  /** The anti-fraud device id; empty until the host has delivered it. */
  abstract GetHSDid(): string;
  abstract GetDate(): string;
  abstract GetVideoCount(): number;
  /** Takes away the host's start cover. */
  abstract HideLoading(): void;
  /** A large toast. Its text may hold `<font color>` elements. */
  abstract ShowForceToast(msg: string): void;
  abstract getDeviceStatus(): string;
}

// analytics

export interface ReportData {
  eventName: string;
  param?: { paramName: string; paramValue: string }[];
}

export abstract class ISdkEvent {
  abstract init(): void;
  abstract reportData(reportData: ReportData): void;
  abstract questionnaire(sdkData: unknown): void;
  abstract relive(level_id: string, resource_id?: string, answer_time?: string): void;
  abstract userLevel(level: string, user_id: string): void;
  abstract userBalance(coin_balance: string, user_id: string): void;
  abstract successLevel(level_id: string, resource_id?: string, answer_time?: string): void;
  abstract failedLevel(level_id: string, resource_id?: string, answer_time?: string): void;
  abstract gameLevel(level: string, level_id: string, resource_id?: string): void;
  abstract cashOut(amount: string, code: string | number, message: string): void;
  abstract completeRegistration(user_id: string, code: string): void;
  abstract startRegistration(): void;
}

// Spare: advertisements that no scene shows.

export interface IRewardVideoAd {
  get onClose(): Action1<boolean>;
  Show(onclose: (isEnd: boolean) => void): void;
  GetAdInfo(): IAdInfo;
}

export abstract class IBannerAd {
  abstract PreLoad(): void;
  abstract Show(): void;
  abstract Close(): void;
}

export abstract class IImgAd {
  abstract PreLoad(): void;
  abstract Show(): void;
  abstract Close(): void;
}

export abstract class IInsertAd {
  abstract Show(): void;
}

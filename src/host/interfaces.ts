import type { Action, Action1 } from '../framework';

// advertisements

/** Data from the host about the latest advertisement. The client sends this data with each reward claim. */
export interface IAdInfo {
  cpm: number;
  isApp: string;
  isClose: string;
  source: string;
  unitId: string;
}

export interface RewardVideoCloseIndo {
  /** `isReward` is true if the player has watched the video to the end. */
  data?: { isReward?: boolean };
}

export abstract class IAdManager {
  /** Creates the object `callAndroid`. Has to be called before other features add their callbacks to it. */
  abstract init(): void;
  /** Returns undefined until the host has provided the data. In a browser, all fields are empty. */
  abstract getAdInfo(): IAdInfo | undefined;
}

export abstract class IRewardAd {
  /** If false, players get their rewards without watching a video. */
  abstract isUseAd: boolean;
  /** Called when a video closes. The argument is true if the player has watched the whole video. */
  abstract get onClose(): Action1<boolean>;
  /**
   * Called when a video fails, or when the host does not open it or report its result in time. The caller of
   * `Show` then only gets a result if the host reports one after all.
   */
  abstract get onFail(): Action;
  /** Called when a video opens. */
  abstract onShow: (() => void) | undefined;
  /**
   * True from the request for a video until the caller of `Show` has received the result, or until the video has
   * failed.
   */
  abstract readonly isPlaying: boolean;
  /**
   * Shows a video and then calls `onclose`. Does nothing if `Show` was last called less than 5 s ago, or if the
   * host has not reported the result of the latest video yet.
   */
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

/** Data about the host application and the phone. */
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
  /** The player's id at the anti-fraud service. */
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
  /** "0" for unknown, "1" for male, "2" for female. */
  gender: string;
  /** Time of registration in the format yyyy-MM-dd HH:mm:ss. */
  create_time: string;
}

export abstract class ISdkLogin {
  abstract init(): void;
  /** Requests an authorisation code from WeChat, and sends the login request when the code arrives. */
  abstract WxLogin(): void;
  abstract GetClientInfo(): SdkClientData;
  /** Sends the player's data to the host. Only the first call has an effect. `gender` is "男" or "女". */
  abstract SetUserInfo(user_id: string, gender: string, create_time: string): void;
  abstract YsdkLogin(): void;
  abstract ShowToast(msg: string): void;
  abstract OpenKefu(
    nikeName: string | undefined,
    avatarImg: string | undefined,
    gender: string | undefined,
    user_id: string,
  ): void;
  /** Returns a new request id from the host's anti-fraud service. */
  abstract GetRequestTDId(): string;
  abstract GetChannelName(): string;
  abstract GetVersionName(): string;
  abstract GetVersionCode(): number;
  abstract OpenVibrator(): void;
  abstract CloseVibrator(): void;
  abstract PlayVibrator(duration: number): void;
  abstract GetScreenHeight(): number;
  /** Returns the height of the area above the safe area, in design units. */
  abstract GetStatusBarHeight(): number;
  abstract RequestHSDid(): void;
  /** Returns the device id from the anti-fraud service, or "" until the host has provided it. */
  abstract GetHSDid(): string;
  abstract GetDate(): string;
  abstract GetVideoCount(): number;
  /** Removes the host's loading screen. The host may hide the whole page until then. */
  abstract HideLoading(): void;
  /** Shows a large toast. `msg` may contain `<font color>` elements. */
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

// Unused: contracts for advertisements.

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

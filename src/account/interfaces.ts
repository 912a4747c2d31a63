import { IProto, protoType } from '../framework';

// local storage

/** What outlives the application: login, consent and settings. */
export abstract class IClinetLocalData {
  /** Writes the settings of the first run. */
  abstract init(): void;
  abstract setUserId(userId: string): void;
  abstract getUserId(): string | null;
  abstract setToken(token: string): void;
  abstract getToken(): string | null;
  abstract setAgreePrivaty(agreed: boolean): void;
  abstract getAgreePrivaty(): boolean;
  abstract setIsPlayMiusc(on: boolean): void;
  abstract getIsPlayMiusc(): boolean;
  abstract setIsSoundEffect(on: boolean): void;
  abstract getIsSoundEffect(): boolean;
  abstract setIsVibrator(on: boolean): void;
  abstract getIsVibrator(): boolean;
  abstract setIsBarrage(on: boolean): void;
  abstract getIsBarrage(): boolean;
  /** Login and consent. */
  abstract clearLoginData(): void;
  /** The login alone. */
  abstract clearUserIdTokenData(): void;
  abstract clearSetingData(): void;
  abstract clearAllData(): void;
}

// login

export abstract class IInitNorvikUserConfig {
  /** Sends the user-configuration request, unless it is switched off. */
  abstract send(): void;
  abstract setIsSend(isSend: boolean): void;
}

@protoType(0x020021)
export class IWeChatLoginReq extends IProto {
  access_code!: string;
  platform_name!: string;
  /** The anti-fraud key. */
  black_box!: string;
  /** The anti-fraud device id. */
  bd_did!: string;
}

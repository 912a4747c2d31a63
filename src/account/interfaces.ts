import { Access, CODE, Common } from '../connection/interfaces';
import { IProto, protoRef, protoType } from '../framework';
import type { proto } from '../protocol';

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

@protoType(CODE(Access, 0x21))
export class IWeChatLoginReq extends IProto {
  access_code!: string;
  platform_name!: string;
  /** The anti-fraud key. */
  black_box!: string;
  /** The anti-fraud device id. */
  bd_did!: string;
}

@protoRef(IWeChatLoginReq)
export class IWeChatLoginResProto extends IProto {
  valur?: proto.AckWechatLogin;
}

/** Sent without data: everything comes from the header, the storage and the host. */
@protoType(CODE(Access, 0x22))
export class IAutoLoginReqProto extends IProto {}

@protoRef(IAutoLoginReqProto)
export class IAutoLoginResProto extends IProto {
  valur?: proto.AckAutoLogin;
}

// heartbeat

@protoType(CODE(Common, 0x00))
export class IHeartbeatReq extends IProto {
  time!: number;
}

@protoRef(IHeartbeatReq)
export class IHeartbeatRes extends IProto {
  time!: number;
}

import type { IAutoLoginResProto, IWeChatLoginResProto, LoginReply } from '../connection';
import type { SceneNode } from '../engine';
import { IModel, type INet, IProcesser, IProto, IViewModel, protoRef, protoType } from '../framework';
import { proto } from '../protocol';
import type { IOwnUserModel } from '../table/seats/interfaces';

// local storage and settings

/** Data kept in local storage: login, consent and settings. */
export abstract class IClinetLocalData {
  /** Writes the default settings on the first run. */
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
  /** Clears login and consent. */
  abstract clearLoginData(): void;
  /** Clears the login only. */
  abstract clearUserIdTokenData(): void;
  abstract clearSetingData(): void;
  abstract clearAllData(): void;
}

/** Applies the stored settings. */
export abstract class ISetingGame {
  abstract updateAll(): void;
  abstract updateMusic(): void;
  abstract updateSoundEffect(): void;
  abstract updateVibrator(): void;
  abstract updateBarrage(): void;
}

export abstract class ISetingModel extends IModel {
  music = false;
  soundEffect = false;
  shake = false;
  barrage = false;
}

/** The switches in the settings window. */
export abstract class ISetingView extends IViewModel {
  abstract set music(on: boolean);
  abstract set soundEffect(on: boolean);
  abstract set shake(on: boolean);
  abstract set barrage(on: boolean);
}

/** Updates the switches only; the stored settings stay as they are. */
export abstract class ISetingProcesser extends IProcesser<ISetingModel> {
  abstract setMusic(on: boolean): void;
  abstract setSoundEffect(on: boolean): void;
  abstract setShake(on: boolean): void;
  abstract setBarrage(on: boolean): void;
}

// updates and the progress bar

/** Result of the update check: the installed version and the one on the server. */
export abstract class IVersion extends IViewModel {
  localVersion?: string;
  version?: string;
}

export interface IAssetsLoadingModel extends IModel {
  /** 0 to 1. */
  braRatio: number;
  /** The same value in percent. */
  ratioText: number;
}

export abstract class IAssetsLoadingView extends IViewModel {
  abstract set braRatio(v: number);
  abstract set ratioText(v: number);
  abstract readonly selfNode: SceneNode;
}

/** `Process` also shows progress bars that are hidden. */
export abstract class IAsscesLoadingProcesser extends IProcesser<IAssetsLoadingModel> {
  abstract setActive(active: boolean): void;
}

// consent and terms

/** Decides, each time the connection opens, whether the player may log in; stops once they have. */
export abstract class IInitPrivacy {
  abstract init(): void;
  abstract reset(): void;
  /** `true` once the player is logged in. */
  abstract setState(state: boolean): void;
}

export abstract class IPrivacyView extends IViewModel {
  abstract readonly selfNode: SceneNode;
}

export abstract class IPrivacyBus extends IProcesser<IPrivacyView> {
  abstract setActive(show: boolean): void;
}

/** Opens the user agreement and the privacy policy inside the game. */
export abstract class IJumpWebManager {
  abstract userAgreement(): void;
  abstract userPrivacyUrl(): void;
}

export abstract class IJumpWebViewModel extends IModel {
  jumpUrl?: string;
  /** 0: user agreement; 1: privacy policy. */
  titleIndex?: number;
  abstract user_agreement: string;
  abstract user_privacy_url: string;
}

export abstract class IJumpWebView extends IViewModel {
  abstract set jumpUrl(v: string | undefined);
  abstract set titleIndex(v: number | undefined);
}

export abstract class IJumpWebViewBus extends IProcesser<IJumpWebViewModel> {}

@protoType(proto.ReqAgreementReport.code)
export class IAgreementReportReq extends IProto {
  /** The page that the player has opened. 1: user agreement; 2: privacy policy. */
  report_type!: number;
}

@protoRef(IAgreementReportReq)
export class IAgreementReportRes extends IProto {
  valur?: proto.AckAgreementReport;
}

// host services and the first request

export abstract class IInitSdk {
  abstract init(): void;
}

export abstract class IInitNorvikUserConfig {
  /** Sends the user-configuration request, unless it is switched off. */
  abstract send(): void;
  abstract setIsSend(isSend: boolean): void;
}

/** Sends the device information to the platform. */
@protoType(proto.ReqUserConfig.code)
export class INorvikUserConfigReq extends IProto {}

@protoRef(INorvikUserConfigReq)
export class INorvikUserConfigRes extends IProto {
  value?: proto.AckUserConfig;
}

// login; its messages are declared in the connection module

export abstract class ILoginView extends IViewModel {
  abstract readonly selfNode: SceneNode;
}

export abstract class ILoginProcesser extends IProcesser<ILoginView> {
  abstract setActive(show: boolean): void;
}

export abstract class IWXLogin {
  abstract login(): void;
}

/** The server has kicked the player. */
@protoType(proto.NotKick.code)
export class IKick extends IProto {}

// real-name verification

/** Asks whether this account has to verify its identity. */
@protoType(proto.ReqNeedIdentity.code)
export class AuthNeedIdentity extends IProto {}

@protoRef(AuthNeedIdentity)
export class AuthNeedIdentityRes extends IProto {
  data!: proto.AckNeedIdentity;
}

/** Asks whether identity verification is enabled at all. */
@protoType(proto.ReqConfmeConfig.code)
export class AuthConfme extends IProto {}

@protoRef(AuthConfme)
export class AuthConfmeRes extends IProto {
  data!: proto.AckConfmeConfig;
}

@protoType(proto.ReqVerifyIdentity.code)
export class AuthVerifyIdentity extends IProto {
  id_number!: string;
  name!: string;
}

@protoRef(AuthVerifyIdentity)
export class AuthVerifyIdentityRes extends IProto {
  data!: proto.AckVerifyIdentity;
}

export abstract class IAuthPageView {
  /** 0: refused; 1: verified. */
  abstract showToast(type: number): void;
}

// scene changes

export abstract class IJumpSceneManager {
  /** Called after a login; loads the hall once the player may enter it. */
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** Returns to the login; `cb` runs as soon as its scene has loaded. */
  abstract jumpLoading(cb?: () => void): void;
  abstract jumpHotupdate(): void;
  abstract isinMain(): boolean;
}

export abstract class IJumpToMain {
  /** Callbacks for the replies that the jump waits for. */
  confmeFun?: (answer: unknown) => void;
  needIdentity?: (answer: unknown) => void;
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** Cancels a jump whose hall is still loading, because the login is no longer valid. */
  abstract stop(): void;
}

// player information

@protoType(proto.ReqGetUserInfo.code)
export class IUserInfoProto extends IProto {}

@protoRef(IUserInfoProto)
export class IUserInfoResProto extends IProto {
  value!: proto.AckGetUserInfo;
}

/** Deletes the account. */
@protoType(proto.ReqLogOff.code)
export class ILogoffReq extends IProto {}

@protoRef(ILogoffReq)
export class ILogoffRes extends IProto {
  value?: proto.AckLogOff;
}

// Spare: the game does not use these to log in.

/** One login step as implemented for a platform: sends a request and handles its reply. */
export abstract class IPlatformUsingNetMessageBase<Reply> {
  abstract send(): void;
  abstract complete(net: INet, reply: Reply): void;
}

export abstract class IAutoLogin extends IPlatformUsingNetMessageBase<IAutoLoginResProto> {}

export abstract class INorvikConfig extends IPlatformUsingNetMessageBase<INorvikUserConfigRes> {}

export abstract class IWechatLogin extends IPlatformUsingNetMessageBase<IWeChatLoginResProto> {}

@protoType(proto.ReqLogin.code)
export class ILoginReq extends IProto {}

@protoRef(ILoginReq)
export class ILoginRes extends IProto {
  own!: IOwnUserModel;
  /** Above 0 if the player is sitting at a table in that room. */
  roomId!: number;
  tableId!: string;
}

@protoType(proto.ReqAccountAvailable.code)
export class IAccountAvailableReq extends IProto {}

@protoRef(IAccountAvailableReq)
export class IAccountAvailableRes extends IProto {}

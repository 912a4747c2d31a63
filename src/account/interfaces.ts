import type { IAutoLoginResProto, IWeChatLoginResProto, LoginReply } from '../connection';
import type { SceneNode } from '../engine';
import { IModel, type INet, IProcesser, IProto, IViewModel, protoRef, protoType } from '../framework';
import { proto } from '../protocol';
import type { IOwnUserModel } from '../table/seats/interfaces';

// what the browser keeps, and the settings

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

/** Puts the stored settings into effect. */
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

/** The switches of the settings. */
export abstract class ISetingView extends IViewModel {
  abstract set music(on: boolean);
  abstract set soundEffect(on: boolean);
  abstract set shake(on: boolean);
  abstract set barrage(on: boolean);
}

/** Only paints; it changes no setting. */
export abstract class ISetingProcesser extends IProcesser<ISetingModel> {
  abstract setMusic(on: boolean): void;
  abstract setSoundEffect(on: boolean): void;
  abstract setShake(on: boolean): void;
  abstract setBarrage(on: boolean): void;
}

// the update, and the bar that shows how far it is

/** What the update check has found: the installed version and the server's. */
export abstract class IVersion extends IViewModel {
  localVersion?: string;
  version?: string;
}

export interface IAssetsLoadingModel extends IModel {
  /** 0 to 1. */
  braRatio: number;
  /** The same in percent. */
  ratioText: number;
}

export abstract class IAssetsLoadingView extends IViewModel {
  abstract set braRatio(v: number);
  abstract set ratioText(v: number);
  abstract readonly selfNode: SceneNode;
}

/** `Process` also shows the hidden ones. */
export abstract class IAsscesLoadingProcesser extends IProcesser<IAssetsLoadingModel> {
  abstract setActive(active: boolean): void;
}

// consent, and the pages of the terms

/** Decides at each opening of the socket whether the player may log in, until he has. */
export abstract class IInitPrivacy {
  abstract init(): void;
  abstract reset(): void;
  /** Done: the player is logged in. */
  abstract setState(state: boolean): void;
}

export abstract class IPrivacyView extends IViewModel {
  abstract readonly selfNode: SceneNode;
}

export abstract class IPrivacyBus extends IProcesser<IPrivacyView> {
  abstract setActive(show: boolean): void;
}

/** Opens the legal pages inside the game. */
export abstract class IJumpWebManager {
  abstract userAgreement(): void;
  abstract userPrivacyUrl(): void;
}

export abstract class IJumpWebViewModel extends IModel {
  jumpUrl?: string;
  /** 0 the user agreement, 1 the privacy policy. */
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
  /** The page that the player has opened: 1 the user agreement, 2 the privacy policy. */
  report_type!: number;
}

@protoRef(IAgreementReportReq)
export class IAgreementReportRes extends IProto {
  valur?: proto.AckAgreementReport;
}

// the host's services, and the first request

export abstract class IInitSdk {
  abstract init(): void;
}

export abstract class IInitNorvikUserConfig {
  /** Sends the user-configuration request, unless it is switched off. */
  abstract send(): void;
  abstract setIsSend(isSend: boolean): void;
}

/** Tells the platform about the phone. */
@protoType(proto.ReqUserConfig.code)
export class INorvikUserConfigReq extends IProto {}

@protoRef(INorvikUserConfigReq)
export class INorvikUserConfigRes extends IProto {
  value?: proto.AckUserConfig;
}

// the login; its messages are those of the connection

export abstract class ILoginView extends IViewModel {
  abstract readonly selfNode: SceneNode;
}

export abstract class ILoginProcesser extends IProcesser<ILoginView> {
  abstract setActive(show: boolean): void;
}

export abstract class IWXLogin {
  abstract login(): void;
}

/** The server has thrown the player out. */
@protoType(proto.NotKick.code)
export class IKick extends IProto {}

// real name

/** Whether this account has to verify its identity. */
@protoType(proto.ReqNeedIdentity.code)
export class AuthNeedIdentity extends IProto {}

@protoRef(AuthNeedIdentity)
export class AuthNeedIdentityRes extends IProto {
  data!: proto.AckNeedIdentity;
}

/** Whether identities are verified at all. */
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

// from scene to scene

export abstract class IJumpSceneManager {
  /** What follows a login: the hall, once the player may enter it. */
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** Back to the login; `cb` runs as soon as its scene is there. */
  abstract jumpLoading(cb?: () => void): void;
  abstract jumpHotupdate(): void;
  abstract isinMain(): boolean;
}

export abstract class IJumpToMain {
  /** Get the answers to the questions that stand before the jump. */
  confmeFun?: (answer: unknown) => void;
  needIdentity?: (answer: unknown) => void;
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** The login is void: a hall that is still on its way does not come. */
  abstract stop(): void;
}

// the player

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

// Spare: the game logs in without these.

/** One step of the login, as a platform takes it: a request, and what follows its reply. */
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
  /** Above 0 when the player sits at a table there. */
  roomId!: number;
  tableId!: string;
}

@protoType(proto.ReqAccountAvailable.code)
export class IAccountAvailableReq extends IProto {}

@protoRef(IAccountAvailableReq)
export class IAccountAvailableRes extends IProto {}

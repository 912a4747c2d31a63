import type { LoginReply } from '../connection';
import type { SceneNode } from '../engine';
import { IModel, type INet, IProcesser, IProto, IViewModel, protoRef, protoType } from '../framework';
import { proto } from '../protocol';

// local storage and settings

/** Reads and writes the data in local storage: login, consent to the terms, and settings. */
export abstract class IClinetLocalData {
  /** Stores the default settings when the game starts for the first time. */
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
  /** Deletes the stored login and the consent to the terms. */
  abstract clearLoginData(): void;
  /** Deletes the stored login, but not the consent to the terms. */
  abstract clearUserIdTokenData(): void;
  abstract clearSetingData(): void;
  abstract clearAllData(): void;
}

/** Applies the stored settings to music, sounds, vibration and marquees. */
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

/** Updates the switches in the settings window. Does not change the stored settings. */
export abstract class ISetingProcesser extends IProcesser<ISetingModel> {
  abstract setMusic(on: boolean): void;
  abstract setSoundEffect(on: boolean): void;
  abstract setShake(on: boolean): void;
  abstract setBarrage(on: boolean): void;
}

// updates and the progress bar

/** The result of the update check. */
export abstract class IVersion extends IViewModel {
  /** The installed version. */
  localVersion?: string;
  /** The version on the update server. */
  version?: string;
}

export interface IAssetsLoadingModel extends IModel {
  /** The progress, from 0 to 1. */
  braRatio: number;
  /** The progress in percent. */
  ratioText: number;
}

export abstract class IAssetsLoadingView extends IViewModel {
  abstract set braRatio(v: number);
  abstract set ratioText(v: number);
  abstract readonly selfNode: SceneNode;
}

/** Updates all progress bars. `Process` also makes hidden progress bars visible. */
export abstract class IAsscesLoadingProcesser extends IProcesser<IAssetsLoadingModel> {
  abstract setActive(active: boolean): void;
}

// consent and terms

/** Starts the login. Players who have not agreed to the terms are asked to agree first. */
export abstract class IInitPrivacy {
  /** Called each time the connection opens, and when the player agrees to the terms. */
  abstract init(): void;
  abstract reset(): void;
  /** Records whether the player has logged in. If so, `init` does not start another login. */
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
  /** 0 for the user agreement, 1 for the privacy policy. */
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
  /** The page that the player has opened: 1 for the user agreement, 2 for the privacy policy. */
  report_type!: number;
}

@protoRef(IAgreementReportReq)
export class IAgreementReportRes extends IProto {
  valur?: proto.AckAgreementReport;
}

// host services and device data

export abstract class IInitSdk {
  abstract init(): void;
}

export abstract class IInitNorvikUserConfig {
  /** Sends the device data to the server, unless `setIsSend(false)` has been called. */
  abstract send(): void;
  abstract setIsSend(isSend: boolean): void;
}

/** Sends data about the device to the server. */
@protoType(proto.ReqUserConfig.code)
export class INorvikUserConfigReq extends IProto {}

@protoRef(INorvikUserConfigReq)
export class INorvikUserConfigRes extends IProto {
  value?: proto.AckUserConfig;
}

/** Binds classes that differ between Android and browsers. Runs each time the scene "loadingScene" starts. */
export abstract class IPlatformBinder {
  abstract Bind(isPhone: boolean): void;
}

// login

export abstract class ILoginView extends IViewModel {
  abstract readonly selfNode: SceneNode;
}

export abstract class ILoginProcesser extends IProcesser<ILoginView> {
  abstract setActive(show: boolean): void;
}

export abstract class IWXLogin {
  abstract login(): void;
}

/** The server sends this message when the player has logged in on another device. */
@protoType(proto.NotKick.code)
export class IKick extends IProto {
  reason!: string;
}

// real-name verification

/** Asks the server whether this player has to verify their identity. */
@protoType(proto.ReqNeedIdentity.code)
export class AuthNeedIdentity extends IProto {}

@protoRef(AuthNeedIdentity)
export class AuthNeedIdentityRes extends IProto {
  data!: proto.AckNeedIdentity;
}

/** Asks the server whether identity verification is enabled. */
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
  /** Shows the result of the identity verification. `type` is 0 for a failure and 1 for a success. */
  abstract showToast(type: number): void;
}

// scene changes

export abstract class IJumpSceneManager {
  /** Loads the hall after a login, as soon as the player may enter it. */
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** Loads the login scene, and then calls `cb`. */
  abstract jumpLoading(cb?: () => void): void;
  abstract jumpHotupdate(): void;
  abstract isinMain(): boolean;
}

export abstract class IJumpToMain {
  /** Receives the reply to `AuthConfme`. */
  confmeFun?: (answer: unknown) => void;
  /** Receives the reply to `AuthNeedIdentity`. */
  needIdentity?: (answer: unknown) => void;
  /** Loads the hall in the background. The hall then opens only when it has loaded completely. */
  abstract preload(): void;
  abstract jumpMaiin(net: INet, proto: LoginReply): void;
  /** Stops loading the hall. */
  abstract stop(): void;
}

// player information

@protoType(proto.ReqGetUserInfo.code)
export class IUserInfoProto extends IProto {}

@protoRef(IUserInfoProto)
export class IUserInfoResProto extends IProto {
  value!: proto.AckGetUserInfo;
}

/** Requests the deletion of the player's account. */
@protoType(proto.ReqLogOff.code)
export class ILogoffReq extends IProto {}

@protoRef(ILogoffReq)
export class ILogoffRes extends IProto {
  value?: proto.AckLogOff;
}

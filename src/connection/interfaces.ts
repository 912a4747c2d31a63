import { type IConnect, type INet, IProto, protoRef, protoType } from '../framework';
import { proto } from '../protocol';

// message codes: the upper 16 bits identify a service of the game server, the lower 16 bits a message

export const Common = 0x010000;

export const Access = 0x020000;

export const Room = 0x030000;

export const Game = 0x040000;

export const CODE = (service: number, opcode: number): number => service + opcode;

// servers

export abstract class INetConfig {
  abstract readonly addressed: IConnect[];
  /** Selects the current server by its index in `addressed`. */
  abstract set Type(index: number);
  /** Reads the servers from the settings and selects one at random. */
  abstract Init(): void;
  /** Returns to the server that `Init` has selected. */
  abstract Reset(): void;
  abstract GetAddress(): IConnect;
}

export abstract class INetDectorater {
  /** Extends the connection so that it sends an error report for each late or empty reply. */
  abstract Dectorate(net: INet): void;
}

// heartbeat and reconnection

@protoType(proto.Heartbeat.code)
export class IHeartbeatReq extends IProto {
  time!: number;
}

@protoRef(IHeartbeatReq)
export class IHeartbeatRes extends IProto {
  time!: number;
}

export abstract class IHeartbeat {
  /** Sends a heartbeat every `duration` seconds from now on. */
  abstract Start(duration?: number): void;
  /** Called when the server replies to a heartbeat. */
  abstract OnHeart(requestTime: number): void;
}

export abstract class IReconnect {
  abstract readonly isRun: boolean;
  /** Called when the connection has closed. Reconnects after a delay, or gives up after too many attempts. */
  abstract Run(): void;
  abstract Start(): void;
  abstract Stop(): void;
  abstract ReStart(): void;
  /**
   * Closes the connection, and shows the dialog that lets the player try again. If `logoutReason` is given, the dialog
   * shows it, and the client stays disconnected until the player taps the button.
   */
  abstract GiveUp(logoutReason?: string): void;
}

/** The overlay that is shown while the client reconnects. */
export abstract class IReconnectViewBus {
  /** If false, `ShowLoading` does nothing. */
  abstract isShowLoading: boolean;
  abstract ShowLoading(): void;
  abstract HideLoading(): void;
}

/** An observer that is called when the client gives up reconnecting. */
export abstract class IReconnectBus {
  abstract Do(message: string): void;
}

/** Queues callbacks until the player has returned to the game and is logged in. */
export abstract class IDelayRunner {
  abstract Start(): void;
  abstract Stop(): void;
  abstract Enqueue(func: () => void): void;
  abstract Run(): void;
}

// login

@protoType(proto.ReqWechatLogin.code)
export class IWeChatLoginReq extends IProto {
  access_code!: string;
  platform_name!: string;
  /** A key from the host's anti-fraud service. */
  black_box!: string;
  /** The device id from the host's anti-fraud service. */
  bd_did!: string;
}

@protoRef(IWeChatLoginReq)
export class IWeChatLoginResProto extends IProto {
  valur?: proto.AckWechatLogin;
}

@protoType(proto.ReqAutoLogin.code)
export class IAutoLoginReqProto extends IProto {}

@protoRef(IAutoLoginReqProto)
export class IAutoLoginResProto extends IProto {
  valur?: proto.AckAutoLogin;
}

export type LoginReply = IAutoLoginResProto | IWeChatLoginResProto;

/** The decoded protobuf message that a `LoginReply` contains. */
export type LoginAck = proto.AckAutoLogin | proto.AckWechatLogin;

export abstract class IRedirectedLogin {
  /** Keeps the login in a reply that names another server, so that the client can log in to that server with it. */
  abstract Keep(reply: LoginReply): void;
}

// requests to the platform

/** Identifies the player and the application in every request to the platform. */
export abstract class INorvikHeader {
  abstract device_id: string;
  /** The player's id on the platform. */
  abstract user_id: string;
  /** The device id from the host's anti-fraud service. */
  abstract did: string;
  abstract channel_name: string;
  abstract version_name: string;
  abstract token: string;
  /** The player's id on the game server, or -1 if the id is not known yet. */
  abstract uid: number;
  abstract server_version: string;
  abstract Clear(): void;
}

export abstract class INorvikHeaderSeter {
  /** Adds the current header to a platform request. */
  abstract Set(request: { header?: proto.NorvikHeader }): void;
}

/** A string in the platform's JSON. It may also arrive as a number, or as null if the value is unknown. */
export type PlatformText = string | number | null;

/** A number in the platform's JSON. It may also arrive as a string, or as null if the value is unknown. */
export type PlatformNumber = string | number | null;

export abstract class IJson {
  /** Returns the `data` of a platform reply, or undefined if the platform has rejected the request. */
  abstract Parse<T>(text: string): T | undefined;
}

export abstract class IMoneyBus {
  /** Converts hundredths of a yuan to yuan. */
  abstract ToView(money: number): number;
}

// Unused: contracts for a login with a certificate.

export abstract class IAppConfigration {
  abstract cert: string;
  abstract certType: number;
  abstract channel: string;
}

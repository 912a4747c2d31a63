import { type IConnect, type INet, IProto, protoRef, protoType } from '../framework';
import { proto } from '../protocol';

// message codes

/** The services of the game server. */
export const Common = 0x010000;

export const Access = 0x020000;

export const Room = 0x030000;

export const Game = 0x040000;

/** The code of a message that is missing in `messages.proto`, from its service and its number there. */
export const CODE = (service: number, opcode: number): number => service + opcode;

// servers

export abstract class INetConfig {
  abstract readonly addressed: IConnect[];
  /** Selects the current server by its index in `addressed`. */
  abstract set Type(index: number);
  /** Reads the servers from the settings and selects one at random. */
  abstract Init(): void;
  abstract GetAddress(): IConnect;
}

export abstract class INetDectorater {
  /** Makes the connection report replies that are late or empty. */
  abstract Dectorate(net: INet): void;
}

// keeping the connection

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
  /** Called when the socket has closed: retries after a delay, or gives up. */
  abstract Run(): void;
  abstract Start(): void;
  abstract Stop(): void;
  abstract ReStart(): void;
}

/** The overlay that is shown while reconnecting. */
export abstract class IReconnectViewBus {
  /** False while something is open that the overlay must not cover. */
  abstract isShowLoading: boolean;
  abstract ShowLoading(): void;
  abstract HideLoading(): void;
}

/** An observer that is called when reconnecting has failed for good. */
export abstract class IReconnectBus {
  abstract Do(): void;
}

/** Queues callbacks until the player is back in the game and logged in. */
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
  /** The anti-fraud key. */
  black_box!: string;
  /** The anti-fraud device id. */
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

/** The protobuf reply to either login. */
export type LoginAck = proto.AckAutoLogin | proto.AckWechatLogin;

// platform requests and replies

/** Identifies the player and the application in every platform request. */
export abstract class INorvikHeader {
  abstract device_id: string;
  abstract user_id: string;
  /** The anti-fraud id. */
  abstract did: string;
  abstract channel_name: string;
  abstract version_name: string;
  abstract token: string;
  /** The server's own user id; -1 before the first automatic login. */
  abstract uid: number;
  abstract server_version: string;
  abstract Clear(): void;
}

export abstract class INorvikHeaderSeter {
  /** Adds the current header to a platform request. */
  abstract Set(request: { header?: proto.NorvikHeader }): void;
}

/** A string field in platform JSON. Some contain numbers instead, and unknown values are null. */
export type PlatformText = string | number | null;

/** A number in platform JSON. Some arrive as strings, and unknown values are null. */
export type PlatformNumber = string | number | null;

export abstract class IJson {
  /** Returns the `data` of a platform reply, or undefined if the request was refused. */
  abstract Parse<T>(text: string): T | undefined;
}

export abstract class IMoneyBus {
  /** Converts hundredths of a yuan to yuan. */
  abstract ToView(money: number): number;
}

// Spare: application data for a login method that the game does not use.

export abstract class IAppConfigration {
  abstract cert: string;
  abstract certType: number;
  abstract channel: string;
}

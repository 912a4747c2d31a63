import { type IConnect, type INet, IProto, protoRef, protoType } from '../framework';
import { proto } from '../protocol';

// message codes

/** The services of the game server. */
export const Common = 0x010000;

export const Access = 0x020000;

export const Room = 0x030000;

export const Game = 0x040000;

/** The code of a message that `messages.proto` does not have: its service, and its number there. */
export const CODE = (service: number, opcode: number): number => service + opcode;

// servers

export abstract class INetConfig {
  abstract readonly addressed: IConnect[];
  /** Which of them is the current one. */
  abstract set Type(index: number);
  /** Reads the servers of this installation and chooses one at random. */
  abstract Init(): void;
  abstract GetAddress(): IConnect;
}

export abstract class INetDectorater {
  /** Watches the replies that the player waits for. */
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
  /** Beats every `duration` seconds from now on. */
  abstract Start(duration?: number): void;
  /** The server has answered a beat. */
  abstract OnHeart(requestTime: number): void;
}

export abstract class IReconnect {
  abstract readonly isRun: boolean;
  /** The socket has closed: tries again after a while, or gives up. */
  abstract Run(): void;
  abstract Start(): void;
  abstract Stop(): void;
  abstract ReStart(): void;
}

/** The overlay over a reconnection. */
export abstract class IReconnectViewBus {
  /** Off while something lies over the game that the overlay must not cover. */
  abstract isShowLoading: boolean;
  abstract ShowLoading(): void;
  abstract HideLoading(): void;
}

/** Told when a reconnection gives up. */
export abstract class IReconnectBus {
  abstract Do(): void;
}

/** Keeps callbacks until the player is back in the game and logged in. */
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

/** What the server answers to either login. */
export type LoginAnswer = proto.AckAutoLogin | proto.AckWechatLogin;

// what platform requests carry, and what their replies hold

/** What every platform request tells about the player and the application. */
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
  /** Puts the header, as it is now, into a platform request. */
  abstract Set(request: { header?: proto.NorvikHeader }): void;
}

/** A text as the platform writes it: some of them are numbers, and what it does not know is null. */
export type PlatformText = string | number | null;

export abstract class IJson {
  /** The `data` of a platform reply; nothing after a refusal. */
  abstract Parse<T>(text: string): T | undefined;
}

export abstract class IMoneyBus {
  /** Yuan of an amount in hundredths. */
  abstract ToView(money: number): number;
}

// Spare: what an application says about itself at a login that the game does not use.

export abstract class IAppConfigration {
  abstract cert: string;
  abstract certType: number;
  abstract channel: string;
}

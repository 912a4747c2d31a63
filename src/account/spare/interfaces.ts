// Unused: contracts for the login steps in loginSteps.ts and the messages in plainLogin.ts.

import type { IAutoLoginResProto, IWeChatLoginResProto } from '../../connection';
import { type INet, IProto, protoRef, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { IOwnUserModel } from '../../table/seats/interfaces';
import type { INorvikUserConfigRes } from '../interfaces';

/** A step of the login. Each step has one implementation for Android and one for browsers. */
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
  /** Id of the room that the player's table belongs to, or 0 if the player is not at a table. */
  roomId!: number;
  tableId!: string;
}

@protoType(proto.ReqAccountAvailable.code)
export class IAccountAvailableReq extends IProto {}

@protoRef(IAccountAvailableReq)
export class IAccountAvailableRes extends IProto {}

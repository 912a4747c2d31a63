/*
 * Encodes and decodes the plain login and the account availability messages. A login answer takes
 * effect in two steps: decoding stores the room and table ids in shared objects, then the dealer
 * passes the player's own data to `IOwnUserBus`. The availability answer is only logged. The
 * requests take no arguments and read their values from the configuration and the own user model.
 */
import { IAppConfigration, ToBytes, ToStr, toNum } from '../../connection';
import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  type IProtoDealer,
  type ISerializable,
  objectMgr,
} from '../../framework';
import { proto } from '../../protocol';
import { IRoomInfo, ITableInfo } from '../../table/messages/interfaces';
import { IOwnUserBus, IOwnUserModel } from '../../table/seats/interfaces';
import { IAccountAvailableReq, IAccountAvailableRes, ILoginReq, ILoginRes } from '../interfaces';

// The game logs in by other messages; it only listens to these.

@bindProto(ILoginReq)
export class LoginSerializabler implements ISerializable<ILoginReq> {
  Serialize(): Uint8Array {
    const { cert, certType, channel } = objectMgr.Single(IAppConfigration);
    return proto.ReqLogin.encode({ cert: ToBytes(cert), certType, channelId: toNum(channel) }).finish();
  }
}

@bindProto(ILoginRes)
export class LoginDeserializabler implements IDeserializable<ILoginRes> {
  Deserialize(body: Uint8Array): ILoginRes {
    const answer = proto.AckLogin.decode(body);
    log(answer);
    // A `roomId` of 0 means there is no room to enter, and both ids keep their earlier values.
    // With `roomId` 7, room and table are set together, before the dealer processes the player.
    if (answer.roomId > 0) {
      objectMgr.Single(IRoomInfo).id = answer.roomId;
      objectMgr.Single(ITableInfo).id = ToStr(answer.tableId);
    }
    // `goldCoin` is renamed to `money` here, and name and avatar are turned into strings, so that
    // the dealer can pass on `own` without further conversion.
    const { userId, diamond, nickName, avatar, goldCoin: money } = answer;
    return { own: { userId, diamond, userInfo: { name: ToStr(nickName), headUrl: ToStr(avatar), money } } };
  }
}

@autoJoin(ILoginRes)
export class LoginDealer implements IProtoDealer<ILoginRes> {
  Deal(_net: INet, reply?: ILoginRes): void {
    log('LoginDealer');
    // Without a reply the own user stays as it is.
    if (reply) objectMgr.Single(IOwnUserBus).Process(reply.own);
  }
}

@bindProto(IAccountAvailableReq)
export class AccountAvailableSerializabler implements ISerializable<IAccountAvailableReq> {
  Serialize(): Uint8Array {
    // Before the own user has an id, 0 is sent in its place.
    return proto.ReqAccountAvailable.encode({ userId: objectMgr.Single(IOwnUserModel).userId ?? 0 }).finish();
  }
}

@bindProto(IAccountAvailableRes)
export class AccountAvailableDeserializabler implements IDeserializable<IAccountAvailableRes> {
  /**
   * Returns nothing on purpose: the log entry is the whole use of this answer, which is why the
   * dealer below is empty.
   */
  Deserialize(body: Uint8Array): undefined {
    log(proto.AckAccountAvailable.decode(body));
  }
}

@autoJoin(IAccountAvailableRes)
export class AccountAvailableDealer implements IProtoDealer<IAccountAvailableRes> {
  Deal(): void {}
}

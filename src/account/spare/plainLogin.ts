// Unused: login messages that contain a certificate. The game uses those in ../messages.ts instead.

import { IAppConfigration, ToBytes, ToStr } from '../../connection';
import { toNum } from '../../connection/spare/conversions';
import { log } from '../../engine';
import { autoJoin, decodes, encodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IRoomInfo, ITableInfo } from '../../table/round/interfaces';
import { IOwnUserBus, IOwnUserModel } from '../../table/seats/interfaces';
import { IAccountAvailableReq, IAccountAvailableRes, ILoginReq, ILoginRes } from './interfaces';

export const LoginSerializabler = encodes(ILoginReq, proto.ReqLogin, request => {
  const { cert, certType, channel } = objectMgr.Single(IAppConfigration);
  request.cert = ToBytes(cert);
  request.certType = certType;
  request.channelId = toNum(channel);
});
/**
 * Nests the player's data under `own`, with `goldCoin` renamed to `money`. The room fields stay
 * beside it, because the dealer below handles them separately.
 */
export const LoginDeserializabler = decodes(ILoginRes, proto.AckLogin, answer => {
  log(answer);
  const { userId, diamond, nickName, avatar, goldCoin: money, roomId, tableId } = answer;
  return {
    own: { userId, diamond, userInfo: { name: ToStr(nickName), headUrl: ToStr(avatar), money } },
    roomId,
    tableId: ToStr(tableId),
  };
});

@autoJoin(ILoginRes)
export class LoginDealer implements IProtoDealer<ILoginRes> {
  /**
   * Without a reply, neither the ids nor the player's data change.
   */
  Deal(_net: INet, reply?: ILoginRes): void {
    log('LoginDealer');
    if (!reply) return;
    // A `roomId` of 0 or less leaves the stored ids as they are, so such a reply does not clear an
    // earlier room.
    if (reply.roomId > 0) {
      objectMgr.Single(IRoomInfo).id = reply.roomId;
      objectMgr.Single(ITableInfo).id = reply.tableId;
    }
    // Comes after the ids have been set, so whatever `Process` triggers can already read the room
    // and the table.
    objectMgr.Single(IOwnUserBus).Process(reply.own);
  }
}

export const AccountAvailableSerializabler = encodes(
  IAccountAvailableReq,
  proto.ReqAccountAvailable,
  request => {
    // Sends 0 as long as the model has no `userId`.
    request.userId = objectMgr.Single(IOwnUserModel).userId ?? 0;
  },
);
export const AccountAvailableDeserializabler = decodes(
  IAccountAvailableRes,
  proto.AckAccountAvailable,
  answer => void log(answer),
);

@autoJoin(IAccountAvailableRes)
export class AccountAvailableDealer implements IProtoDealer<IAccountAvailableRes> {
  /**
   * Nothing is left to handle: the deserializer above only logs the answer and yields undefined.
   */
  Deal(): void {}
}

import { IRoomInfo, ITableInfo, ToStr } from '../../connection';
import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import { proto } from '../../protocol';
import { IOwnUserBus } from '../../table/seats/interfaces';
import { IAccountAvailableRes, ILoginRes } from '../interfaces';

// The game logs in by other messages. These two come only from the server.

@bindProto(ILoginRes)
export class LoginDeserializabler implements IDeserializable<ILoginRes> {
  Deserialize(body: Uint8Array): ILoginRes {
    const answer = proto.AckLogin.decode(body);
    log(answer);
    if (answer.roomId > 0) {
      objectMgr.Single(IRoomInfo).id = answer.roomId;
      objectMgr.Single(ITableInfo).id = ToStr(answer.tableId);
    }
    const { userId, diamond, nickName, avatar, goldCoin: money } = answer;
    return { own: { userId, diamond, userInfo: { name: ToStr(nickName), headUrl: ToStr(avatar), money } } };
  }
}

@autoJoin(ILoginRes)
export class LoginDealer implements IProtoDealer<ILoginRes> {
  Deal(_net: INet, reply?: ILoginRes): void {
    log('LoginDealer');
    if (reply) objectMgr.Single(IOwnUserBus).Process(reply.own);
  }
}

@bindProto(IAccountAvailableRes)
export class AccountAvailableDeserializabler implements IDeserializable<IAccountAvailableRes> {
  Deserialize(body: Uint8Array): undefined {
    log(proto.AckAccountAvailable.decode(body));
  }
}

@autoJoin(IAccountAvailableRes)
export class AccountAvailableDealer implements IProtoDealer<IAccountAvailableRes> {
  Deal(): void {}
}

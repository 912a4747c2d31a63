import { encodes, headed, readReply, ToBytes } from '../../connection';
import {
  autoJoin,
  bindProto,
  decodes,
  type INet,
  type IProtoDealer,
  type ISerializable,
  objectMgr,
} from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IPopUpBus } from '../../toolkit';
import {
  AuthConfme,
  AuthConfmeRes,
  AuthNeedIdentity,
  AuthNeedIdentityRes,
  AuthVerifyIdentity,
  AuthVerifyIdentityRes,
  IAuthPageView,
  IJumpToMain,
} from '../interfaces';
import { AuthPopView } from '../realNameForm';

export const AuthConfmeSerializabler = encodes(AuthConfme, proto.ReqConfmeConfig);
export const AuthConfmeDeserializabler = decodes(AuthConfmeRes, body => ({
  data: proto.AckConfmeConfig.decode(body),
}));

export const AuthNeedIdentitySerializabler = encodes(AuthNeedIdentity, proto.ReqNeedIdentity, request => {
  request.ds = ToBytes(objectMgr.Single(ISdkLogin).getDeviceStatus());
});
export const AuthNeedIdentityDeserializabler = decodes(AuthNeedIdentityRes, body => ({
  data: proto.AckNeedIdentity.decode(body),
}));

/** Hands one answer to the jump that waits for it. A service that fails lets the player in. */
abstract class AAuthDeal implements IProtoDealer<AuthConfmeRes | AuthNeedIdentityRes> {
  protected abstract readonly key: string;
  protected abstract readonly funcName: 'confmeFun' | 'needIdentity';

  Deal(_net: INet, reply?: AuthConfmeRes | AuthNeedIdentityRes): void {
    objectMgr.Single(IJumpToMain)[this.funcName]?.(reply && this.getConfig(reply));
  }

  private getConfig({ data }: AuthConfmeRes | AuthNeedIdentityRes): unknown {
    const json = readReply<Record<string, unknown>>(data);
    return json?.code === 0 ? json.data?.[this.key] : false;
  }
}

@autoJoin(AuthConfmeRes)
export class AuthConfmeDeal extends AAuthDeal {
  protected readonly key = 'ysdk_flag';
  protected readonly funcName = 'confmeFun';
}

@autoJoin(AuthNeedIdentityRes)
export class AuthNeedIdentityDealer extends AAuthDeal {
  protected readonly key = 'need_verify';
  protected readonly funcName = 'needIdentity';
}

@bindProto(AuthVerifyIdentity)
export class AuthVerifyIdentitySerializabler implements ISerializable<AuthVerifyIdentity> {
  Serialize(typed?: AuthVerifyIdentity): Uint8Array {
    const request = headed(new proto.ReqVerifyIdentity());
    request.id_number = ToBytes(typed?.id_number ?? '');
    request.name = ToBytes(typed?.name ?? '');
    return proto.ReqVerifyIdentity.encode(request).finish();
  }
}

export const AuthVerifyIdentityDeserializabler = decodes(AuthVerifyIdentityRes, body => ({
  data: proto.AckVerifyIdentity.decode(body),
}));

@autoJoin(AuthVerifyIdentityRes)
export class AuthVerifyIdentityDealer implements IProtoDealer<AuthVerifyIdentityRes> {
  Deal(_net: INet, reply?: AuthVerifyIdentityRes): void {
    const isVerified = !!reply && readReply(reply.data)?.code === 0;
    // The jump to the hall waits for the form to close.
    if (isVerified) objectMgr.Single(IPopUpBus).SetActiveImmediately(AuthPopView, false);
    objectMgr.Single(IAuthPageView).showToast(isVerified ? 1 : 0);
  }
}

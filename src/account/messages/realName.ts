/*
 * Carries the identity check between the server and the game. Two answers decide whether the
 * player must identify himself; each is reduced to a single value and passed to a callback on
 * `IJumpToMain`. If the form was needed, a third request sends name and number, and its dealer
 * closes the form on success and reports the result by toast.
 */
import { encodesWithHeader, readReply, ToBytes } from '../../connection';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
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

export const AuthConfmeSerializabler = encodesWithHeader(AuthConfme, proto.ReqConfmeConfig);
export const AuthConfmeDeserializabler = decodes(AuthConfmeRes, proto.AckConfmeConfig, data => ({ data }));

export const AuthNeedIdentitySerializabler = encodesWithHeader(
  AuthNeedIdentity,
  proto.ReqNeedIdentity,
  request => {
    request.ds = ToBytes(objectMgr.Single(ISdkLogin).getDeviceStatus());
  },
);
export const AuthNeedIdentityDeserializabler = decodes(AuthNeedIdentityRes, proto.AckNeedIdentity, data => ({
  data,
}));

/** Hands one answer to the jump that waits for it. A service that fails lets the player in. */
abstract class AAuthDeal implements IProtoDealer<AuthConfmeRes | AuthNeedIdentityRes> {
  /**
   * The field to pick from the `data` object of the JSON answer.
   */
  protected abstract readonly key: string;
  /**
   * The callback is looked up by name when the answer arrives, so the jump can set it at any time
   * before that.
   */
  protected abstract readonly funcName: 'confmeFun' | 'needIdentity';

  Deal(_net: INet, reply?: AuthConfmeRes | AuthNeedIdentityRes): void {
    // If no callback is set, the answer is dropped. Without a reply the callback still runs, with
    // undefined, so the jump is not left waiting.
    objectMgr.Single(IJumpToMain)[this.funcName]?.(reply && this.getConfig(reply));
  }

  /**
   * `{"code":0,"data":{"need_verify":1}}` gives 1 for the key `need_verify`. Any other code, or an
   * unreadable answer, gives false; a success without `data` gives undefined. Both are falsy, so
   * the player is not asked.
   */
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

export const AuthVerifyIdentitySerializabler = encodesWithHeader(
  AuthVerifyIdentity,
  proto.ReqVerifyIdentity,
  (request, typed) => {
    // The keys `id_number` and `name` have to match the object that the form passes to `send`.
    request.id_number = ToBytes(typed.id_number);
    request.name = ToBytes(typed.name);
  },
);
export const AuthVerifyIdentityDeserializabler = decodes(
  AuthVerifyIdentityRes,
  proto.AckVerifyIdentity,
  data => ({ data }),
);

@autoJoin(AuthVerifyIdentityRes)
export class AuthVerifyIdentityDealer implements IProtoDealer<AuthVerifyIdentityRes> {
  Deal(_net: INet, reply?: AuthVerifyIdentityRes): void {
    // Only a readable answer with code 0 counts as verified; a missing reply is a failure.
    const isVerified = !!reply && readReply(reply.data)?.code === 0;
    // The jump to the hall waits for the form to close.
    if (isVerified) objectMgr.Single(IPopUpBus).SetActiveImmediately(AuthPopView, false);
    // The number is an index into `toastTips` of `AuthToast`: 0 is the failure text, 1 the success
    // text.
    objectMgr.Single(IAuthPageView).showToast(isVerified ? 1 : 0);
  }
}

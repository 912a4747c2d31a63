import { IReconnect, ToStr } from '../connection';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../framework';
import { proto } from '../protocol';
import { IKick } from './interfaces';

export const KickDeserializabler = decodes(IKick, proto.NotKick, ({ reason }) => ({ reason: ToStr(reason) }));

/**
 * Stays disconnected until the player taps the button of the dialog. If the client logged in again by itself,
 * two devices with the same account would keep logging each other out.
 */
@autoJoin(IKick)
export class KickDealer implements IProtoDealer<IKick> {
  Deal(_net: INet, { reason }: IKick): void {
    console.warn('forced logout:', reason);
    objectMgr.Single(IReconnect).GiveUp(reason || '您的账号已下线，请重新登录');
  }
}

/*
 * Encodes the request for a withdrawal notice and hands the reply to `IExtractBarrageCtrl`, which
 * handles the banner. Only a reply with code 0 is passed on.
 */
import { encodesWithHeader, readReply, ToBytes } from '../../../connection';
import { log } from '../../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { IExtractBarrageCtrl, IWithdrawProto, IWithdrawResProto, type WithdrawalNews } from '../interfaces';

export const WithdrawSerializabler = encodesWithHeader(
  IWithdrawProto,
  proto.ReqExtractNotice,
  (request, { postion }) => {
    request.position = ToBytes(postion);
  },
);
export const WithdrawDeserializabler = decodes(IWithdrawResProto, proto.AckExtractNotice, ackMsg => ({
  ackMsg,
}));

@autoJoin(IWithdrawResProto)
export class WithdrawProtoDealer implements IProtoDealer<IWithdrawResProto> {
  Deal(_net: INet, { ackMsg }: IWithdrawResProto): void {
    const json = readReply<WithdrawalNews>(ackMsg);
    log('提现弹幕数据:', json);
    // If the reply can't be read, `json?.code` is undefined, so that case ends in the error branch
    // as well.
    if (json?.code === 0) objectMgr.Single(IExtractBarrageCtrl).onGetExtractBarrageData(json);
    else console.error('提现弹幕数据返回code', json?.code);
  }
}

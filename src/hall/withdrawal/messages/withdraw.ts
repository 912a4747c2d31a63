/*
 * Sends a payout request and handles the answer. Each reply is matched with a tier from
 * `IRequestedTiers`, because the amount is taken from there and not from the reply. A success is
 * announced and followed by new requests for the data that the payout changes; a refusal shows the
 * server's message. Both outcomes are reported to the SDK.
 */
import { IUserInfoProto } from '../../../account/interfaces';
import { encodesWithHeader, readReply, ToBytes } from '../../../connection';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr, send } from '../../../framework';
import { IGuideClickExtractModel } from '../../../guide/interfaces';
import { ISdkEvent, ISdkLogin } from '../../../host';
import { proto } from '../../../protocol';
import { IToastBus } from '../../../toolkit';
import { ILobby } from '../../lobby/interfaces';
import { IMarquessProcesser } from '../../marquees/interfaces';
import {
  IExtractBarrageCtrl,
  IExtractReq,
  IExtractScrollTri,
  IExtractTargetReq,
  IRecordExtractReq,
  IRecordExtractRes,
  IRequestedTiers,
} from '../interfaces';

export const RecordExtractSerializabler = encodesWithHeader(
  IRecordExtractReq,
  proto.ReqRecordExtract,
  (request, { extract_id, extract_type }) => {
    request.extract_id = ToBytes(extract_id);
    request.extract_type = ToBytes(extract_type);
    request.black_box = ToBytes(objectMgr.Single(ISdkLogin).GetRequestTDId());
  },
);
export const RecordExtractDeserializabler = decodes(IRecordExtractRes, proto.AckRecordExtract, data => ({
  data,
}));

/** The server has paid an amount out, or refuses to. */
@autoJoin(IRecordExtractRes)
export class RecordExtarctDealer implements IProtoDealer<IRecordExtractRes> {
  Deal(_net: INet, { data: reply }: IRecordExtractRes): void {
    // Runs before the reply is checked, so an unreadable reply takes its tier too and can't leave
    // it for the reply after it.
    const tier = objectMgr.Single(IRequestedTiers).next();
    const json = readReply(reply);
    if (!json) {
      console.error('提现返回错误');
      return;
    }
    // A reply without a code gets -1 and therefore counts as a refusal.
    const { code = -1, message = '' } = json;
    if (code === 0) this.celebrate(tier?.amount);
    else if (message) objectMgr.Single(IToastBus).Show(message);
    // An unknown amount is reported as an empty string.
    objectMgr.Single(ISdkEvent).cashOut(`${tier?.amount ?? ''}`, code, message);
  }

  /** Without an amount there is nothing to announce. */
  private celebrate(amount?: number): void {
    // Compares with undefined, so an amount of 0 would still be announced.
    if (amount !== undefined) {
      const { nickName = '' } = objectMgr.Single(ILobby);
      const desc = `${nickName}成功提现${amount}元`;
      objectMgr.Single(IMarquessProcesser).addMarquessData({ head: '', desc });
      objectMgr.Single(IExtractBarrageCtrl).onSelfExtractSuc(amount);
    }
    objectMgr.Single(IExtractScrollTri).playToastAni();
    // These three requests refresh the user data, the tiers and the target after the payout.
    send(IUserInfoProto);
    send(IExtractReq);
    send(IExtractTargetReq);
    objectMgr.Single(IGuideClickExtractModel).isExtractSuccess = true;
  }
}

/*
 * Encodes the request for a win streak offer and the message that forfeits it, and handles the
 * reply to each. A reply with code 0 and an `ad_type` goes to the handler, which stores the offer
 * and updates the window. Any other readable reply matters only while the model holds no offer.
 * The reply to a forfeit is logged and changes nothing.
 */
import { encodesWithHeader, readReply, ToStr } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { closeWithoutOffer } from '../rewards/refusals';
import {
  IMRewardGiveUpProto,
  IMRewardGiveUpResProto,
  IWinRepeatedlyHandler,
  IWinRepeatedlyModel,
  IWinRepeatedlyProto,
  IWinRepeatedlyResProto,
  type MatchReward,
  WinRepeatedlyPopView,
} from './interfaces';

export const WinRepeatedlySerializabler = encodesWithHeader(
  IWinRepeatedlyProto,
  proto.ReqMatchRewardInfo,
  () => log('发送对局红包详情协议'),
);
export const WinRepeatedlyDeserializabler = decodes(
  IWinRepeatedlyResProto,
  proto.AckMatchRewardInfo,
  value => ({ value }),
);

@autoJoin(IWinRepeatedlyResProto)
export class WinRepeatedlyProtoDealer implements IProtoDealer<IWinRepeatedlyResProto> {
  Deal(_net: INet, { value }: IWinRepeatedlyResProto): void {
    log(`收到对局红包信息\n:${ToStr(value.jsonResp)}`);
    const reply = readReply<MatchReward>(value);
    if (!reply) return; // the video button requests the offer again
    const { code, message, data } = reply;
    // An `ad_type` is required even with code 0, because a claim has to name the offer. If an
    // offer is already stored, a refusal leaves it and the window untouched.
    if (code === 0 && data?.ad_type != null) objectMgr.Single(IWinRepeatedlyHandler).onGetPacketData(data);
    else if (objectMgr.Single(IWinRepeatedlyModel).adType === undefined)
      closeWithoutOffer(WinRepeatedlyPopView, message);
  }
}

export const MRewardGiveUpSend = encodesWithHeader(IMRewardGiveUpProto, proto.ReqCancelMatchReward);
export const IMRewardGiveUpDes = decodes(IMRewardGiveUpResProto, proto.AckCancelMatchReward, value => ({
  value,
}));

@autoJoin(IMRewardGiveUpResProto)
export class MRewardGiveUpDealer implements IProtoDealer<IMRewardGiveUpResProto> {
  Deal(_net: INet, { value }: IMRewardGiveUpResProto): void {
    log(`对局奖励取消领取返回数据:\n${ToStr(value.jsonResp)}`);
  }
}

/*
 * Carries the claim for the video reward to the server and the reply back to the reward handlers.
 * The encoder adds the ad data, the `ad_type` of the settlement and `dev_token` to the request.
 * The decoder parses the JSON text, and the dealer gives the parsed data to the registered
 * handlers.
 */
import { encodesWithHeader, IJson, readReply, ToBytes, ToStr } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IPendingClaims, IVideoAdInfoSeter } from '../rewards/interfaces';
import { showRefusal } from '../rewards/refusals';
import { type AdReward, IAdRewardBus, IAdRewardReq, IAdRewardRes } from './interfaces';

export const AdRewardSerializabler = encodesWithHeader(
  IAdRewardReq,
  proto.ReqGetAdAward,
  (request, { type }) => {
    objectMgr.Single(IVideoAdInfoSeter).Set(request);
    request.ad_type = ToBytes(type);
    request.dev_token = ToBytes(objectMgr.Single(ISdkLogin).GetHSDid());
  },
);
export const AdRewardDeserializabler = decodes(IAdRewardRes, proto.AckGetAdAward, value => {
  const data = objectMgr.Single(IJson).Parse<AdReward>(ToStr(value.jsonResp));
  log('AdRewardDeserializabler', data);
  return { data, value };
});

@autoJoin(IAdRewardRes)
export class AdRewardDealer implements IProtoDealer<IAdRewardRes> {
  Deal(_net: INet, { data, value }: IAdRewardRes): void {
    log('AdRewardDealer', data);
    // Runs before the outcome is checked, so that a refused claim also stops being pending and the
    // player can try again.
    objectMgr.Single(IPendingClaims).Clear();
    if (data) for (const bus of objectMgr.GetNewedObjects(IAdRewardBus)) bus.Process(data);
    else showRefusal(readReply(value)?.message);
  }
}

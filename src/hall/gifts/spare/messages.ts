// Unused: messages about gifts.

import {
  encodesWithHeader,
  numberOf,
  type PlatformNumber,
  type PlatformText,
  readReply,
  ToStr,
} from '../../../connection';
import { log } from '../../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { IOwnUserModel } from '../../../table/seats/interfaces';
import {
  type CardRecorderOffer,
  type DailyOffer,
  ICardRecorderBus,
  IDailyViewBus,
  ILevelRewardModel,
} from '../interfaces';
import {
  ICardRecorderReq,
  ICardRecorderRes,
  IDailyGifgReq,
  IDailyGiftRes,
  IFreeRedEnvelopeBus,
  IFreeRedEnvelopeModel,
  IFreeRedEnvelopeView,
  IFreeRedProto,
  IFreeRedResProto,
  ILevelRewardBus,
  ILevelRewardResProto,
  ILevelRewardView,
} from './interfaces';

export const CardRecorderSerializabler = encodesWithHeader(ICardRecorderReq, proto.ReqCardRecorderInfo);
/**
 * Only wraps the decoded message. The offer inside it is read later by the dealer.
 */
export const CardRecorderDeserializabler = decodes(ICardRecorderRes, proto.AckCardRecorderInfo, data => ({
  data,
}));

@autoJoin(ICardRecorderRes)
export class CardRecorderDealer implements IProtoDealer<ICardRecorderRes> {
  Deal(_net: INet, { data }: ICardRecorderRes): void {
    const offer = readReply<CardRecorderOffer>(data)?.data;
    // Without a readable offer, the window and the stored offer id stay as they were.
    if (!offer) return;
    const bus = objectMgr.Single(ICardRecorderBus);
    bus.Process({ itemNum: offer.reward_num, leftTimes: offer.surplus_times });
    // Kept on the bus because the claim is sent much later, after the video, and has to name this
    // offer.
    bus.adType = offer.ad_type;
  }
}

export const DailyGiftSerializabler = encodesWithHeader(IDailyGifgReq, proto.ReqDailyGiftInfo);
export const DailyGiftDeserializabler = decodes(IDailyGiftRes, proto.AckDailyGiftInfo, data => ({ data }));

@autoJoin(IDailyGiftRes)
export class DailyGiftProtoDealer implements IProtoDealer<IDailyGiftRes> {
  Deal(_net: INet, { data }: IDailyGiftRes): void {
    const offer = readReply<DailyOffer>(data)?.data;
    // List, remaining claims and offer id are handed over in one call, and a reply without an
    // offer changes nothing.
    if (offer) objectMgr.Single(IDailyViewBus).setViewData(offer.list, offer.surplus_times, offer.ad_type);
  }
}

export const FreeRedSerializabler = encodesWithHeader(IFreeRedProto, proto.ReqFreeRedInfo);
export const FreeRedDeserializabler = decodes(IFreeRedResProto, proto.AckFreeRedInfo, value => ({ value }));

interface FreeOffer {
  /** Seconds until the red packet can be claimed. */
  time_interval?: PlatformNumber;
  ad_type?: PlatformText;
  max_cash?: PlatformNumber;
}

@autoJoin(IFreeRedResProto)
export class FreeRedProtoDealer implements IProtoDealer<IFreeRedResProto> {
  Deal(_net: INet, { value }: IFreeRedResProto): void {
    // Logged before the reply is read, so the raw text is visible even if it contains no offer.
    log(`免费红包信息:\n${ToStr(value.jsonResp)}`);
    const offer = readReply<FreeOffer>(value)?.data;
    if (!offer) return;
    // There is one shared model, which each reply overwrites. All four fields are set before the
    // views are processed, so no view sees a mix of old and new values.
    const model = objectMgr.Single(IFreeRedEnvelopeModel);
    // The balance is not part of the offer, so it comes from the player's own data.
    model.ownedMoney = objectMgr.Single(IOwnUserModel).userInfo.money;
    model.leftSecond = numberOf(offer.time_interval);
    model.adType = offer.ad_type;
    model.maxCash = numberOf(offer.max_cash);
    for (const view of objectMgr.GetNewedObjects(IFreeRedEnvelopeView))
      objectMgr.Single(IFreeRedEnvelopeBus).Process(view, model);
  }
}

export const LevelRewardDeserializabler = decodes(ILevelRewardResProto, proto.AckLevelGiftInfo, value => ({
  value,
}));

interface Levels {
  current_level?: { [K in 'level' | 'need_watch_num' | 'already_watch_num']?: PlatformNumber } & {
    /**
     * Yields the four keys vipright_1 to vipright_4, which Deal turns into privilege rows.
     */
    [K in `vipright_${1 | 2 | 3 | 4}`]?: PlatformText;
  };
  /** Missing if the player has reached the highest level. */
  next_level?: object | null;
}

@autoJoin(ILevelRewardResProto)
export class LevelRewardProtoDealer implements IProtoDealer<ILevelRewardResProto> {
  Deal(_net: INet, { value }: ILevelRewardResProto): void {
    const reply = readReply<Levels>(value);
    log('收到等级礼包信息:', ToStr(value.jsonResp));
    const now = reply?.data?.current_level;
    // Stricter than the other dealers: the code must be exactly 0 and the current level must be
    // present. Otherwise the model keeps its previous values and the window is not updated.
    if (reply?.code !== 0 || !now) {
      console.error('获取等级礼包信息出错');
      return;
    }
    const model = objectMgr.Single(ILevelRewardModel);
    model.currentLevel = numberOf(now.level);
    model.need_watch_num = numberOf(now.need_watch_num);
    model.already_watch_num = numberOf(now.already_watch_num);
    // The loose comparison treats a missing next level and an explicit null alike. An empty object
    // still counts as a next level.
    model.isMaxLevel = reply.data?.next_level == null;
    // The server numbers the rights from 1, but the types start at 0 because they index the titles
    // and row states. For example, vipright_1 with '5%' becomes type 0 with the value '5%'.
    model.privilegeItems = ([1, 2, 3, 4] as const).map(i => ({ type: i - 1, value: now[`vipright_${i}`] }));
    // Runs after the model is complete. If no window has registered, the model is still updated.
    for (const view of objectMgr.GetNewedObjects(ILevelRewardView))
      objectMgr.Single(ILevelRewardBus).Process(view, model);
  }
}

/*
 * Reads the reply to a claim and either shows the refusal or hands each reward in it to the
 * matching award object. One reply can contain several rewards, and each of them normally triggers
 * its own pair of balance requests.
 */
import { IUserInfoProto } from '../../account/interfaces';
import { readReply, ToStr } from '../../connection';
import { log } from '../../engine';
import { autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { TurnTableAward } from '../wheel/spin';
import { IExtractTargetReq } from '../withdrawal/interfaces';
import {
  CardRecorderAward,
  DailyAward,
  DiamondVideoAward,
  FreeRedAward,
  LevelAward,
  LuckyRedPacketAward,
  WinRepeatedlyAward,
} from './awards';
import {
  type Awards,
  type IAuxiliaryAward,
  IAuxiliaryResProto,
  IPendingClaims,
  IVideoAdInfo,
} from './interfaces';
import { showRefusal } from './refusals';

/** Handles the reply to a claim: shows the rewards and requests the new balances. */
@autoJoin(IAuxiliaryResProto)
export class AuxiliaryProtoDealer implements IProtoDealer<IAuxiliaryResProto> {
  /**
   * The order of this list is the order in which several rewards of one reply are shown.
   */
  private readonly awards: IAuxiliaryAward[] = [
    new DailyAward(),
    new FreeRedAward(),
    new WinRepeatedlyAward(),
    new DiamondVideoAward(),
    new LuckyRedPacketAward(),
    new CardRecorderAward(),
    new TurnTableAward(),
    new LevelAward(),
  ];

  Deal(_net: INet, { value }: IAuxiliaryResProto): void {
    log('辅助类奖励领取信息：', ToStr(value.jsonResp));
    // Done before the code is checked, so a refused claim doesn't stay pending either.
    objectMgr.Single(IPendingClaims).Clear();
    // If nothing can be read, `code` is `undefined` and the reply is treated as a refusal without
    // a message.
    const { code, message, data } = readReply<Awards>(value) ?? {};
    if (code !== 0) {
      console.error('辅助功能奖励领取失败');
      showRefusal(message);
      return;
    }
    this.DealAwards(data ?? {});
    const { cpm, is_app } = objectMgr.Single(IVideoAdInfo);
    log('诺维加速日志', 'cpm:', cpm);
    log('诺维加速日志', 'is_app:', is_app);
    log('诺维加速日志', 'gold:', data?.gold);
  }

  private DealAwards(data: Awards): void {
    for (const award of this.awards) {
      const entry = data[award.key];
      if (!entry) continue;
      // Has to precede `dealData`, which uses up the bonus gold stored here.
      award.SetOrgionData(data);
      award.dealData(entry);
      if (!award.getUserInfo) continue;
      send(IUserInfoProto);
      send(IExtractTargetReq);
    }
  }
}

/*
 * Requests the player's level rewards and follows changes of the level. The requests only go out
 * here; a new level comes in separately through updateLevel, which compares it with the stored
 * one. The handler starts at -1 for an unknown level, so the first known level is stored without
 * being treated as a change.
 */
import { encodesWithHeader, INorvikHeader } from '../../connection';
import { log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { ISdkEvent } from '../../host';
import { proto } from '../../protocol';
import { IPopUpBus, openOnce } from '../../toolkit';
import { UpLevelViewPop } from '../lobby/interfaces';
import { AuxiliaryType, IAuxiliaryProto } from '../rewards/interfaces';
import { ILevelRewardHandler, ILevelRewardModel, ILevelRewardProto, LevelRewardPop } from './interfaces';

export const LevelRewardSerializabler = encodesWithHeader(ILevelRewardProto, proto.ReqLevelGiftInfo);

@AutoBind(ILevelRewardModel)
export class LevelRewardModel extends ILevelRewardModel {
  readonly ad_type = 'Level';
}

@AutoBind(ILevelRewardHandler)
export class LevelRewardHandler implements ILevelRewardHandler {
  level = -1;

  update(): void {
    log('请求等级礼包信息');
    send(ILevelRewardProto);
  }

  openWindow(): void {
    // The result of openOnce is not used, so each call asks for fresh level data.
    openOnce(LevelRewardPop);
    this.update();
  }

  reqLevelReward(): void {
    log('请求等级礼包-奖励数据');
    const { ad_type } = objectMgr.Single(ILevelRewardModel);
    send(IAuxiliaryProto, { type: AuxiliaryType.Level, ad_type, auxiliary_sub_id: '' });
  }

  /** Reports a changed level to the host. */
  updateLevel(val: number): void {
    const old = this.level;
    if (val === old) return;
    log(`level:val:${val},level:${old}`);
    // From -1 to 5 only stores the 5. From 1 to 2 informs the host but opens no window, and from 2
    // to 3 does both.
    if (old !== -1) {
      if (old > 1) objectMgr.Single(IPopUpBus).SetActiveImmediately(UpLevelViewPop, true);
      objectMgr.Single(ISdkEvent).userLevel(`${val}`, objectMgr.Single(INorvikHeader).user_id);
    }
    this.level = val;
  }
}

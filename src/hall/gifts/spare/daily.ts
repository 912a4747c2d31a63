// Unused: button and window of the daily gift.

import type { PlatformText } from '../../../connection';
import { log, type SceneNode, type Sprite } from '../../../engine';
import { objectMgr } from '../../../framework';
import { AuxiliaryType } from '../../rewards/interfaces';
import { DailyPopView, IDailyView, IDailyViewBus } from '../interfaces';
import { GiftButton, GiftFinish, GiftView } from './gift';
import { IcdBus, IDailyGifgReq } from './interfaces';

/**
 * Adds only the registration under IDailyView, through which DailyViewBus finds the window and
 * sets its number of claims left.
 */
export class DailyView extends GiftView implements IDailyView {
  onLoad(): void {
    objectMgr.AddToNewed(IDailyView, this);
  }
}

/** Opens the daily gift. The button is animated while the gift can be claimed. */
export class DailyBtnComp extends GiftButton {
  aniNode!: SceneNode;
  btnIconSp!: Sprite;
  protected readonly logged = 'openDailyGifg';
  /**
   * Also the key under which update looks up this gift in the cooldown bus.
   */
  protected readonly id = 1;
  protected readonly window = DailyPopView;
  protected readonly request = IDailyGifgReq;

  update(): void {
    const cooldowns = objectMgr.Single(IcdBus);
    // Both conditions are needed: 2 claims with a cooldown of 0 are ready, but 2 claims with 5
    // seconds to go are not. A gift that the bus doesn't know has 0 claims and so isn't ready.
    const ready = cooldowns.getleftTimes(this.id) > 0 && cooldowns.getleftCd(this.id) <= 0;
    // The animation and the plain icon take turns, so exactly one of them is active.
    this.aniNode.active = ready;
    this.btnIconSp.node.active = !ready;
  }
}

export class DailyAdFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.Daily;
  protected readonly logged = '请求每日礼包奖励发送';

  /**
   * Gives the ad_type of the last daily offer that had a list of rewards.
   */
  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(IDailyViewBus).adType;
  }

  override onAdFinish(isReward: boolean): void {
    log('请求每日礼包奖励');
    super.onAdFinish(isReward);
  }
}

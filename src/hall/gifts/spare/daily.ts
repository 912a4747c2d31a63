// Unused: button and window of the daily gift.

import { numberOf, type PlatformText } from '../../../connection';
import { log, type SceneNode, type Sprite } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import { IPopUpBus } from '../../../toolkit';
import { AuxiliaryType } from '../../rewards/interfaces';
import { IItemsBus, ItemsType } from '../../rewards/spare/interfaces';
import { type DailyOffer, DailyPopView, IcdBus, type IDaily, IDailyViewBus } from '../interfaces';
import { GiftButton, GiftFinish, GiftView, showTimes } from './gift';
import { IDailyGifgReq, IDailyView } from './interfaces';

@AutoBind(IDailyViewBus)
export class DailyViewBus implements IDailyViewBus {
  adType?: PlatformText;

  openDaily({ list, surplus_times, ad_type }: DailyOffer): void {
    objectMgr.Single(IPopUpBus).SetActive(DailyPopView, true);
    this.setViewData(list, surplus_times, ad_type);
  }

  /** Ignores an offer without a list of rewards. */
  setViewData(...[list, surplus_times, ad_type]: Parameters<IDailyViewBus['setViewData']>): void {
    if (!list) return;
    const array = list.map(({ reward_type, reward_num }) => ({
      id: numberOf(reward_type),
      count: numberOf(reward_num),
    }));
    objectMgr.Single(IItemsBus).Process({ id: ItemsType.Daily, array });
    this.Process({ freeTimes: surplus_times });
    this.adType = ad_type;
  }

  Process({ freeTimes }: IDaily): void {
    for (const view of objectMgr.GetNewedObjects(IDailyView)) showTimes(view, freeTimes);
  }
}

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
  protected readonly id = 1;
  protected readonly window = DailyPopView;
  protected readonly request = IDailyGifgReq;

  update(): void {
    const cooldowns = objectMgr.Single(IcdBus);
    const ready = cooldowns.getleftTimes(this.id) > 0 && cooldowns.getleftCd(this.id) <= 0;
    this.aniNode.active = ready;
    this.btnIconSp.node.active = !ready;
  }
}

export class DailyAdFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.Daily;
  protected readonly logged = '请求每日礼包奖励发送';

  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(IDailyViewBus).adType;
  }

  override onAdFinish(isReward: boolean): void {
    log('请求每日礼包奖励');
    super.onAdFinish(isReward);
  }
}

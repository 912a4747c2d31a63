import { type IBinder, objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { FinishPopupView } from '../../table/round/interfaces';
import { IMoneyTipsModel, IOwnTokenBus } from '../../table/seats/interfaces';
import { IPopUpBus } from '../../toolkit';
import { type GainItemData, IGainBus, RewardType } from '../rewards/interfaces';
import { type AdReward, IAdRewardBus } from './interfaces';

/** The video after a round makes a gain larger, or a loss smaller. */
export class FinishAdReward extends IAdRewardBus {
  type = '';

  Process(data: AdReward): void {
    if (data.ad_type === this.type) this.changeGold(data);
  }

  private changeGold(data: AdReward): void {
    const isOpen = this.hideFinishView();
    this.changeTip(data.cash);
    if (objectMgr.Single(IGuideModel).isShowGainView) {
      // Who has closed the window already may be in the next round, which its closing would end.
      const leave = isOpen ? undefined : () => {};
      objectMgr.Single(IGainBus).ShowAfterClosePop(this.getAwardArray(data), FinishPopupView, leave);
    } else if (isOpen) objectMgr.Single(IPopUpBus).SetActive(FinishPopupView, false);
  }

  /** It counts as open until the player has taken the reward: what waits behind it goes on waiting. */
  private hideFinishView(): boolean {
    const views = objectMgr.GetNewedObjects(FinishPopupView).flatMap(({ activable }) => activable ?? []);
    const isOpen = views.some(view => view.active);
    for (const view of views) view.active = false;
    return isOpen;
  }

  private changeTip(cash: number): void {
    const own = objectMgr.Single(IOwnTokenBus);
    const tip = objectMgr.Single(IMoneyTipsModel).array.find(tip => own.Test(tip));
    if (!tip) return;
    const money = tip.win === 0 ? cash : cash - tip.mondy;
    // A reward above the loss turns it into a gain.
    if (money > 0) tip.win = 0;
    tip.mondy = Math.abs(money);
  }

  private getAwardArray({ cash, gold }: AdReward): GainItemData[] {
    const items = [{ rewardType: RewardType.RedEnvelope, rewardNum: `${cash}` }];
    if (gold > 0) items.push({ rewardType: RewardType.Lngots, rewardNum: `${gold}` });
    return items;
  }
}

export class AdRewardBinder implements IBinder {
  Bind(): void {
    objectMgr.AddToNewed(IAdRewardBus, new FinishAdReward());
  }
}

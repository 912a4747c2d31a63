import { IUserInfoProto } from '../../account/interfaces';
import { numberOf, textOf } from '../../connection';
import { log } from '../../engine';
import { type IBinder, objectMgr, send } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { IRewardAd } from '../../host';
import { FinishPopupView } from '../../table/round/interfaces';
import { IMoneyTipsModel, IOwnTokenBus, Result } from '../../table/seats/interfaces';
import { APopupView, IPopUpBus } from '../../toolkit';
import {
  AAdFinish,
  type GainItemData,
  IFinishCloseUseGoldAnim,
  IGainBus,
  IPendingClaims,
  IPopupCloseBus,
  RewardType,
} from '../rewards/interfaces';
import { type AdReward, IAdRewardBus, IAdRewardReq } from './interfaces';

/** Claims the reward after the player has watched the video. */
export class FinishReward extends AAdFinish {
  /** The close button may start the video, too. If there is no video, it has to close the window instead. */
  start(): void {
    objectMgr
      .Single(IRewardAd)
      .onFail.Add(() => objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, false));
  }

  override get offer(): string | undefined {
    return objectMgr.GetNewedObjects(IAdRewardBus)[0]?.type;
  }

  override onAdFinish(isReward: boolean, type = this.offer): void {
    if (!isReward) return;
    log('FinishReward');
    // The window has two video buttons, one for a win and one for a loss. Disable both of them.
    for (const { node } of this.node.closest(APopupView)?.node.getAllBelow(FinishReward) ?? [])
      objectMgr.Single(IPendingClaims).add(node);
    if (type !== undefined) send(IAdRewardReq, { type });
    objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, false);
  }
}

/** Closes the settlement window after a skipped video, unless the window is already closed. */
export class FinishNotReward extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    const popUps = objectMgr.Single(IPopUpBus);
    if (!isReward && popUps.IsOpen(FinishPopupView)) popUps.SetActive(FinishPopupView, false);
  }
}

/** Shows the video reward, which increases a gain or reduces a loss. */
export class FinishAdReward implements IAdRewardBus {
  type = '';

  Process(data: AdReward): void {
    if (textOf(data.ad_type) === this.type) this.changeGold(numberOf(data.cash), numberOf(data.gold));
    else send(IUserInfoProto); // the reward of an earlier round, which the displayed balance does not include yet
  }

  private changeGold(cash: number, gold: number): void {
    const popUps = objectMgr.Single(IPopUpBus);
    const window = popUps.GetPopup(FinishPopupView)?.activable;
    const isOpen = window?.active;
    if (isOpen) this.changeTip(cash);
    else send(IUserInfoProto); // the displayed balance does not include this reward yet
    if (objectMgr.Single(IGuideModel).isShowGainView) {
      const shown = isOpen ? cash : this.withoutGain(cash);
      objectMgr.Single(IGainBus).ShowAfterClosePop(this.getAwardArray(shown, gold), FinishPopupView);
      // Hide the settlement window instead of closing it. Otherwise, the queue would open the next pop-up.
      if (window) window.active = false;
    } else if (isOpen) popUps.SetActive(FinishPopupView, false);
  }

  private changeTip(cash: number): void {
    const own = objectMgr.Single(IOwnTokenBus);
    const tip = objectMgr.Single(IMoneyTipsModel).array.find(tip => own.Test(tip));
    if (!tip) return;
    const money = tip.win === Result.Win ? cash : cash - tip.mondy;
    // A reward larger than the loss turns the loss into a gain.
    if (money > 0) tip.win = Result.Win;
    tip.mondy = Math.abs(money);
  }

  /** After a win, `cash` includes the gain. The player received it when they closed the settlement window. */
  private withoutGain(cash: number): number {
    const { data } = objectMgr.Single(IFinishCloseUseGoldAnim);
    const gain = data?.win === Result.Win ? data.money : 0;
    return cash > gain ? Number((cash - gain).toFixed(2)) : cash;
  }

  private getAwardArray(cash: number, gold: number): GainItemData[] {
    const items = [{ rewardType: RewardType.RedEnvelope, rewardNum: cash }];
    if (gold > 0) items.push({ rewardType: RewardType.Lngots, rewardNum: gold });
    return items;
  }
}

export class AdRewardBinder implements IBinder {
  Bind(): void {
    objectMgr.AddToNewed(IAdRewardBus, new FinishAdReward());
  }
}

// Unused: windows that offer cash or gold ingots after a round.

import { numberOf, type PlatformText } from '../../../connection';
import { Component, type Label } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import { IOwnUserModel } from '../../../table/seats/interfaces';
import { IPopUpBus } from '../../../toolkit';
import { AuxiliaryType } from '../../rewards/interfaces';
import { DiamondVideoPop, LuckyRedPacketPopView } from '../interfaces';
import { GiftFinish } from './gift';
import {
  IDiamondVideoBus,
  type IDiamondVideoModel,
  IDiamondVideoView,
  ILuckyRedPacketBus,
  type ILuckyRedPacketModel,
  ILuckyRedPacketView,
} from './interfaces';

/**
 * Opens the cash window when a round is over and fills its views. It also holds the ad_type of the
 * latest offer, which LuckyRedPacketFinish reads from here.
 */
@AutoBind(ILuckyRedPacketBus)
export class LuckyRedPacketBus implements ILuckyRedPacketBus {
  ad_type?: PlatformText;

  onGameOver({ max_cash, ad_type }: Parameters<ILuckyRedPacketBus['onGameOver']>[0]): void {
    // Activation comes before the loop below because a view registers itself in onLoad, and the
    // loop reaches only views that are registered by then.
    objectMgr.Single(IPopUpBus).SetActive(LuckyRedPacketPopView, true);
    this.ad_type = ad_type;
    // The default covers a user whose money is undefined, who is shown "0元".
    const { money = 0 } = objectMgr.Single(IOwnUserModel).userInfo;
    for (const view of objectMgr.GetNewedObjects(ILuckyRedPacketView))
      this.Process(view, { maxMoneyReward: numberOf(max_cash), ownedMoney: money });
  }

  Process(view: ILuckyRedPacketView, { maxMoneyReward, ownedMoney }: ILuckyRedPacketModel): void {
    // The maximum gets two decimals and the owned sum is shown as it is: 5 and 3.5 become "5.00"
    // and "3.5元".
    view.moneyMaxRewardDes = maxMoneyReward.toFixed(2);
    view.ownedMoneyDes = `${ownedMoney}元`;
  }
}

export class LuckyRedPacketView extends Component implements ILuckyRedPacketView {
  maxRewardTxt!: Label;
  ownedMoneyTxt!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(ILuckyRedPacketView, this);
  }

  set moneyMaxRewardDes(v: string) {
    this.maxRewardTxt.text = v;
  }

  set ownedMoneyDes(v: string) {
    this.ownedMoneyTxt.text = v;
  }
}

/**
 * Supplies the parent class with the values that set this gift apart from the others: the request
 * type, the log text and the ad_type.
 */
export class LuckyRedPacketFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.Lucky;
  protected readonly logged = '请求幸运红包奖励';

  /**
   * A getter instead of a field, so that a read gives the ad_type of the latest offer, even if
   * this object was created before the offer came.
   */
  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(ILuckyRedPacketBus).ad_type;
  }
}

/**
 * The counterpart of LuckyRedPacketBus for gold ingots, with the same order of steps: open the
 * window, keep the ad_type, then fill the registered views.
 */
@AutoBind(IDiamondVideoBus)
export class DiamondVideoBus implements IDiamondVideoBus {
  ad_type?: PlatformText;

  onGameOver({ max_gold, ad_type }: Parameters<IDiamondVideoBus['onGameOver']>[0]): void {
    objectMgr.Single(IPopUpBus).SetActive(DiamondVideoPop, true);
    this.ad_type = ad_type;
    // Unlike the money, this balance sits directly on the user model and not in its userInfo.
    const { diamond = 0 } = objectMgr.Single(IOwnUserModel);
    for (const view of objectMgr.GetNewedObjects(IDiamondVideoView))
      this.Process(view, { diamondMax: numberOf(max_gold), ownedDiamond: diamond });
  }

  Process(view: IDiamondVideoView, { diamondMax }: IDiamondVideoModel): void {
    view.maxDiamondValue = diamondMax;
  }
}

export class DiamondVideoView extends Component implements IDiamondVideoView {
  diamondMaxTxt!: Label;
  ownedDiamondTxt!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(IDiamondVideoView, this);
  }

  /**
   * Takes a number and makes the text itself, while the setters of the cash view expect text that
   * the bus has already formatted.
   */
  set maxDiamondValue(v: number) {
    this.diamondMaxTxt.text = `${v}`;
  }

  set ownedDiamondValue(v: number) {
    this.ownedDiamondTxt.text = `${v}`;
  }
}

export class DiamondVideoFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.Videos;
  protected readonly logged = '请求看视频得元宝奖励';

  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(IDiamondVideoBus).ad_type;
  }
}

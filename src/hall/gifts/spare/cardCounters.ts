// Unused: a gift of card counters that can be claimed a limited number of times per day.

import { maybeNumber, type PlatformText } from '../../../connection';
import { Component, type Label, log, type SceneNode } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import { IPopUpBus } from '../../../toolkit';
import { AuxiliaryType } from '../../rewards/interfaces';
import {
  type CardRecorderOffer,
  CardRecorderPopView,
  type ICardRecorder,
  ICardRecorderBus,
} from '../interfaces';
import { GiftButton, GiftFinish, GiftView, showTimes } from './gift';
import { ICardRecorderReq, ICardRecorderView } from './interfaces';

export class CardRecorderView extends GiftView implements ICardRecorderView {
  itemNumTxt!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(ICardRecorderView, this);
  }

  set itemNum(v: string) {
    this.itemNumTxt.text = v;
  }
}

export class CardRecorderBtnComp extends GiftButton {
  protected readonly logged = 'openCardRecorder';
  protected readonly id = 2;
  protected readonly window = CardRecorderPopView;
  protected readonly request = ICardRecorderReq;
}

export class RewardBtnComp extends Component {
  btn!: SceneNode;
}

export class CardRecorderAdFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.CardRecorder;
  protected readonly logged = '请求领取记牌器发送';

  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(ICardRecorderBus).adType;
  }

  override onAdFinish(isReward: boolean): void {
    log('请求领取记牌器');
    super.onAdFinish(isReward);
  }
}

@AutoBind(ICardRecorderBus)
export class CardRecorderBus implements ICardRecorderBus {
  adType?: PlatformText;

  openCardRecord({ reward_num, surplus_times, ad_type }: CardRecorderOffer): void {
    objectMgr.Single(IPopUpBus).SetActive(CardRecorderPopView, true);
    this.Process({ itemNum: reward_num, leftTimes: surplus_times });
    this.adType = ad_type;
  }

  Process({ itemNum, leftTimes }: ICardRecorder): void {
    const offered = maybeNumber(itemNum) ?? -1;
    for (const view of objectMgr.GetNewedObjects(ICardRecorderView)) {
      if (offered >= 0) view.itemNum = `x${offered}`;
      showTimes(view, leftTimes);
    }
  }
}

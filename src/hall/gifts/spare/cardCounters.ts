// Unused: a gift of card counters that can be claimed a limited number of times per day.

import type { PlatformText } from '../../../connection';
import { Component, type Label, log, type SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import { AuxiliaryType } from '../../rewards/interfaces';
import { CardRecorderPopView, ICardRecorderBus, ICardRecorderView } from '../interfaces';
import { GiftButton, GiftFinish, GiftView } from './gift';
import { ICardRecorderReq } from './interfaces';

/**
 * Registering under ICardRecorderView is what connects this window to CardRecorderBus, which then
 * sets the amount and the number of claims left.
 */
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
  /**
   * Must differ from the id of the daily gift, which is 1, because cooldowns are stored by id.
   */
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

  /**
   * Reads the bus at the time of use, since adType changes with each offer that is opened.
   */
  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(ICardRecorderBus).adType;
  }

  /**
   * Logs the end of a video whether or not it earned a reward. The parent gets isReward unchanged,
   * so dropping the super call would cut off its handling.
   */
  override onAdFinish(isReward: boolean): void {
    log('请求领取记牌器');
    super.onAdFinish(isReward);
  }
}

// Unused: lets players watch a video to claim the reward for their level.

import { IUserInfoProto } from '../../../account/interfaces';
import { Component, log } from '../../../engine';
import { AutoBind, objectMgr, send } from '../../../framework';
import { type ButtonAniStateComp, IToastBus } from '../../../toolkit';
import { AAdFinish } from '../../rewards/interfaces';
import { AdButtonView } from '../../rewards/videoButton';
import { ILevelRewardHandler, ILevelRewardModel } from '../interfaces';
import { ILevelRewardEntryBtn, ILevelRewardState } from './interfaces';
import { StateListener } from './timers';

/**
 * Holds the cooldown and pushes each change to the entry buttons. The inherited timer calls the
 * two hooks below when the countdown starts and when it ends.
 */
@AutoBind(ILevelRewardState)
export class LevelRewardState extends StateListener implements ILevelRewardState {
  get isCdState(): boolean {
    return !this._timeEnd;
  }

  override setLeftTime(leftSecond?: number): void {
    super.setLeftTime(leftSecond);
    console.warn('玩家等级礼包Cd剩余时间:', leftSecond);
  }

  onUiRegister(): void {
    // The animation state is true only outside the cooldown. With no button registered yet, the
    // loop does nothing.
    for (const button of objectMgr.GetNewedObjects(ILevelRewardEntryBtn)) button.aniState = !this.isCdState;
  }

  protected override onTimeStart(): void {
    this.onUiRegister();
  }

  protected override onTimeEndHandler(): void {
    this.onUiRegister();
  }
}

export class LevelRewardEntryBtn extends Component implements ILevelRewardEntryBtn {
  ani!: ButtonAniStateComp;

  onLoad(): void {
    // Registration must come first, because onUiRegister reaches only registered buttons. The call
    // after it gives a button that loads during a countdown the right state at once.
    objectMgr.AddToNewed(ILevelRewardEntryBtn, this);
    objectMgr.Single(ILevelRewardState).onUiRegister();
  }

  set aniState(v: boolean) {
    this.ani.setAniState(v);
  }

  openHandler(): void {
    objectMgr.Single(ILevelRewardHandler).openWindow();
  }
}

export class LevelRewardAdButton extends AdButtonView {
  override onAdButtonClick(): void {
    // Only a tap outside the cooldown reaches the inherited handler. During it, the player just
    // sees how often a video is allowed.
    if (!objectMgr.Single(ILevelRewardState).isCdState) {
      super.onAdButtonClick();
      return;
    }
    const { how_often = 0 } = objectMgr.Single(ILevelRewardModel);
    objectMgr.Single(IToastBus).Show(`等级视频${how_often / 60}分钟看一次`);
  }
}

export class LevelRewardFinish extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    if (!isReward) return;
    log('等级奖励视频播放结束-ui打开状态');
    const handler = objectMgr.Single(ILevelRewardHandler);
    // The claim goes out before the two refreshes, so that their answers can already include its
    // effect.
    handler.reqLevelReward();
    handler.update();
    send(IUserInfoProto);
  }
}

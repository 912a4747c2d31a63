// Unused: lets players watch a video to claim the reward for their level.

import { IUserInfoProto } from '../../../account/interfaces';
import { INorvikHeader } from '../../../connection';
import { Component, log } from '../../../engine';
import { AutoBind, objectMgr, send } from '../../../framework';
import { ISdkEvent } from '../../../host';
import { type ButtonAniStateComp, IPopUpBus, IToastBus, openOnce } from '../../../toolkit';
import { UpLevelViewPop } from '../../lobby/interfaces';
import { AAdFinish, AuxiliaryType, IAuxiliaryProto } from '../../rewards/interfaces';
import { AdButtonView } from '../../rewards/videoButton';
import { ILevelRewardHandler, LevelRewardPop } from '../interfaces';
import { ILevelRewardEntryBtn, ILevelRewardModel, ILevelRewardProto, ILevelRewardState } from './interfaces';
import { StateListener } from './timers';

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
    if (old !== -1) {
      if (old > 1) objectMgr.Single(IPopUpBus).SetActiveImmediately(UpLevelViewPop, true);
      objectMgr.Single(ISdkEvent).userLevel(`${val}`, objectMgr.Single(INorvikHeader).user_id);
    }
    this.level = val;
  }
}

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
    handler.reqLevelReward();
    handler.update();
    send(IUserInfoProto);
  }
}

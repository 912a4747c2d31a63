import { Component, type Label, log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { IRewardAd } from '../../host';
import { IPopUpBus } from '../../toolkit';
import { AAdFinish, AuxiliaryType, IAuxiliaryProto, IOffer, IPendingClaims } from '../rewards/interfaces';
import { AdButtonView } from '../rewards/videoButton';
import {
  IMRewardGiveUpProto,
  IWinRepeatedlyHandler,
  IWinRepeatedlyModel,
  IWinRepeatedlyUIBus,
  type IWinRepeatedlyUIModel,
  IWinRepeatedlyUIView,
  WinRepeatedlyPopView,
} from './interfaces';

@AutoBind(IWinRepeatedlyUIBus)
export class WinRepeatedUIBus implements IWinRepeatedlyUIBus {
  Process(view: IWinRepeatedlyUIView, { maxReward }: IWinRepeatedlyUIModel): void {
    view.maxReward = `${maxReward?.toFixed(2) ?? '?'}元`;
  }
}

export class WinRepeatedlyUIView extends Component implements IWinRepeatedlyUIView {
  maxRewardTxt!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(IWinRepeatedlyUIView, this);
  }

  set maxReward(v: string) {
    this.maxRewardTxt.text = v;
  }
}

/** The button that starts the video for the win streak reward. */
export class WinRepeatedlyAdButton extends AdButtonView implements IOffer {
  onLoad(): void {
    objectMgr.AddToNewed(IOffer, this);
  }

  renew(): void {
    const model = objectMgr.Single(IWinRepeatedlyModel);
    if (!this.node.shown || model.videoComplete) return;
    model.adType = undefined; // the offer may have ended
    objectMgr.Single(IWinRepeatedlyHandler).reqRedPacketData();
  }

  override onAdButtonClick(): void {
    if (objectMgr.Single(IWinRepeatedlyModel).adType !== undefined) super.onAdButtonClick();
    else objectMgr.Single(IWinRepeatedlyHandler).reqRedPacketData();
  }
}

/** Claims the win streak reward after the player has watched a video. */
export class WinRepeatedlyFinish extends AAdFinish {
  override onAdFinish(isReward: boolean): void {
    const model = objectMgr.Single(IWinRepeatedlyModel);
    model.videoComplete = isReward;
    if (!isReward) {
      if (!objectMgr.Single(IPopUpBus).IsOpen(WinRepeatedlyPopView)) giveUp();
      return;
    }
    log('请求连胜红包');
    const { adType = '' } = model;
    model.adType = undefined; // after a refusal or a lost reply, another video for this offer might earn nothing
    objectMgr.Single(IPendingClaims).add(this.node);
    send(IAuxiliaryProto, {
      type: AuxiliaryType.Match,
      auxiliary_sub_id: '',
      ad_type: adType,
    });
  }
}

function giveUp(): void {
  log('放弃对局奖励领取');
  send(IMRewardGiveUpProto);
}

/** Forfeits the reward when the player closes the window, unless a video is still playing. */
export class WinRepeatedlyCloseHandler extends Component {
  onCloseHandler(): void {
    const { videoComplete } = objectMgr.Single(IWinRepeatedlyModel);
    if (!videoComplete && !objectMgr.Single(IRewardAd).isPlaying) giveUp();
  }
}

// Unused: the button and window for the red packet that players earn by staying online.

import type { PlatformText } from '../../../connection';
import { type Button, Component, type Label, log, type SceneNode, type Sprite } from '../../../engine';
import { AutoBind, objectMgr, send } from '../../../framework';
import { IGameingBus } from '../../../table/round/interfaces';
import { type ButtonAniStateComp, IPopUpBus, IToastBus, openOnce } from '../../../toolkit';
import { secondConvert } from '../../../toolkit/spare/time';
import { AuxiliaryType } from '../../rewards/interfaces';
import { FreeRedEnvelopePopView } from '../interfaces';
import { GiftFinish } from './gift';
import {
  IFreeRedEnvelopeBus,
  IFreeRedEnvelopeModel,
  IFreeRedEnvelopePop,
  IFreeRedEnvelopeView,
  IFreeRedOpenHandler,
  IFreeRedProto,
  IRedCountDownBus,
  IRedCountDownView,
} from './interfaces';
import { RedCountDownBase, StateListener } from './timers';

@AutoBind(IFreeRedEnvelopeModel)
export class FreeRedEnvelopeModel extends IFreeRedEnvelopeModel {}

@AutoBind(IFreeRedEnvelopeBus)
export class FreeRedEnvelopeBus implements IFreeRedEnvelopeBus {
  /**
   * Turns the amounts into label texts: 10 and 3 become "10y" and "3元".
   */
  Process(view: IFreeRedEnvelopeView, { maxCash, ownedMoney }: IFreeRedEnvelopeModel): void {
    view.maxMoneyReward = `${maxCash}y`; // the label's font shows "y" as the yuan sign
    view.ownedMoney = `${ownedMoney}元`;
  }
}

export class FreeRedEnvelopeView extends Component implements IFreeRedEnvelopeView {
  cdTxt!: Label;
  rewardTxt!: Label;
  ownedMoneyTxt!: Label;
  getRewardBtn!: Button;
  getRewardSprite!: Sprite;

  onLoad(): void {
    log('免费礼包UI-onload');
    objectMgr.AddToNewed(IFreeRedEnvelopeView, this);
  }

  set leftTime(v: string) {
    this.cdTxt.text = v;
  }

  set maxMoneyReward(v: string) {
    this.rewardTxt.text = v;
  }

  set ownedMoney(v: string) {
    this.ownedMoneyTxt.text = v;
  }

  /**
   * Switches the click and the look together, so a button that can't be pressed is also grey.
   */
  set isReady(v: boolean) {
    this.getRewardBtn.interactable = v;
    this.getRewardSprite.grey = !v;
  }
}

/** Shows the countdown in the red packet's window. */
export class FreeRedUICountDown extends RedCountDownBase {
  protected override updateView(): void {
    // Only the first registered view is served. Until the window has loaded there is none, and the
    // tick passes without effect.
    const [view] = objectMgr.GetNewedObjects(IFreeRedEnvelopeView);
    if (!view) return;
    // Negative seconds count as 0, so the text never shows them and the button is enabled at -1
    // just as at 0.
    const left = Math.max(0, this.leftSecond);
    view.leftTime = `在线${secondConvert(left)}后领取`;
    view.isReady = left === 0;
  }
}

export class FreeRedEnvelopeFinish extends GiftFinish {
  protected readonly type = AuxiliaryType.Free;
  protected readonly logged = '请求免费红包奖励';

  /**
   * The ad_type comes from the shared model here, not from a bus as with the other gifts.
   */
  protected get ad_type(): PlatformText | undefined {
    return objectMgr.Single(IFreeRedEnvelopeModel).adType;
  }
}

// the button that opens the window

@AutoBind(IFreeRedOpenHandler)
export class FreeRedOpenHandler implements IFreeRedOpenHandler {
  openHandler(): void {
    // The request depends on the result of openOnce, so a call that doesn't open the window sends
    // nothing.
    if (openOnce(FreeRedEnvelopePopView)) send(IFreeRedProto);
  }
}

export class FreeRedEntryBtn extends Component {
  openHandler(): void {
    // During the countdown a press only shows a hint. The shared open handler is reached once the
    // countdown stands at 0.
    if (objectMgr.Single(IRedCountDownBus).isCdState)
      objectMgr.Single(IToastBus).Show('计时红包还未到时间，请稍后领取~');
    else objectMgr.Single(IFreeRedOpenHandler).openHandler();
  }
}

/**
 * Runs the countdown on the entry button. The base class keeps the seconds, and updateView passes
 * them to the registered button views.
 */
@AutoBind(IRedCountDownBus)
export class RedCountDownBus extends RedCountDownBase implements IRedCountDownBus {
  get isCdState(): boolean {
    // Anything but exactly 0 counts as waiting, including a negative number.
    return this.leftSecond !== 0;
  }

  Process({ leftSecond }: { leftSecond: number }): void {
    this.setLeftTime(leftSecond);
  }

  /**
   * Brings a view that has just registered up to date at once, so it needn't wait for the next
   * change of the countdown.
   */
  onUIRegister(): void {
    this.updateView();
  }

  protected override updateView(): void {
    for (const view of objectMgr.GetNewedObjects(IRedCountDownView)) {
      view.leftTime = secondConvert(this.leftSecond);
      // The two states are opposites: the countdown layer covers the button while waiting, and the
      // animation plays once the red packet is ready.
      view.cdLayerState = this.isCdState;
      view.playAni = !this.isCdState;
    }
  }
}

export class RedCountDownView extends Component implements IRedCountDownView {
  countDownTxt!: Label;
  cdLayer!: SceneNode;
  ani!: ButtonAniStateComp;

  onLoad(): void {
    objectMgr.AddToNewed(IRedCountDownView, this);
    // Must follow the registration, because the refresh goes through the registered views and
    // would otherwise miss this one.
    objectMgr.Single(IRedCountDownBus).onUIRegister();
  }

  set leftTime(v: string) {
    this.countDownTxt.text = v;
  }

  set cdLayerState(v: boolean) {
    this.cdLayer.active = v;
  }

  set playAni(v: boolean) {
    this.ani.setAniState(v);
  }
}

// automatic opening

@AutoBind(IFreeRedEnvelopePop)
export class FreeRedEnvelopePop extends StateListener implements IFreeRedEnvelopePop {
  onEnterLobby(): void {
    // Makes up for a countdown that ended during a round, when onTimeEndHandler returned without
    // opening the window.
    if (this._timeEnd) objectMgr.Single(IFreeRedOpenHandler).openHandler();
  }

  protected override onTimeEndHandler(): void {
    // Keeps the window from appearing over a running round. The opening is then left to
    // onEnterLobby.
    if (objectMgr.Single(IGameingBus).isRun()) {
      log('游戏中不弹免费红包窗口');
      return;
    }
    if (!objectMgr.Single(IPopUpBus).IsOpen(FreeRedEnvelopePopView))
      objectMgr.Single(IFreeRedOpenHandler).openHandler();
  }
}

/*
 * Shows the notice for a prize of type `Extract`. `TurnTableAward` hands the amount and the view
 * to `Process`, which writes the text and then opens the popup. The view can be found there
 * because it registers itself in `onLoad`.
 */
import { Component, type Label, log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import {
  ITurnTableUIBus,
  ITurntableExtractBus,
  type ITurntableExtractModel,
  ITurntableExtractView,
  TurntableExtractPop,
} from './interfaces';

@AutoBind(ITurntableExtractBus)
export class TurntableExtractBus implements ITurntableExtractBus {
  Process({ money }: ITurntableExtractModel, view: ITurntableExtractView): void {
    // An amount of 0.5 becomes '0.5元'. The text is set first, so that the notice does not open
    // with an earlier amount.
    view.extractMoney = `${money}元`;
    objectMgr.Single(IPopUpBus).SetActiveImmediately(TurntableExtractPop, true);
  }

  /** Unused. */
  readonly onClose = (): void => {
    log('转盘自动提现窗口关闭');
    objectMgr.Single(IPopUpBus).GetPopup(TurntableExtractPop)?.onClose.Remove(this.onClose);
    objectMgr.Single(ITurnTableUIBus).onGotReward();
  };
}

/** Tells the player that a prize has already been paid to their WeChat account. */
export class TurntableExtractView extends Component implements ITurntableExtractView {
  extractLabel!: Label;

  onLoad(): void {
    objectMgr.AddToNewed(ITurntableExtractView, this);
  }

  set extractMoney(v: string) {
    this.extractLabel.text = v;
  }

  continueHandler(): void {
    objectMgr.Single(IPopUpBus).SetActive(TurntableExtractPop, false);
  }
}

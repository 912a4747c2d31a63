import { Component } from '../engine';
import { objectMgr } from '../framework';
import { APopupView, IPopUpBus, type PopupType } from '../toolkit';

/** From which age on the game may be played, and when by minors. */
export class AgeTipPop extends APopupView {
  getType(): PopupType {
    return AgeTipPop;
  }
}

export class OpenAgeTip extends Component {
  open(): void {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(AgeTipPop, true);
  }
}

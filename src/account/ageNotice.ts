import { Component } from '../engine';
import { objectMgr } from '../framework';
import { IPopUpBus, IPopUpView } from '../toolkit';

/** From which age on the game may be played, and when by minors. */
export abstract class AgeTipPop extends IPopUpView {}

export class OpenAgeTip extends Component {
  open(): void {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(AgeTipPop, true);
  }
}

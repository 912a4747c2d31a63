import { Component } from '../engine';
import { objectMgr } from '../framework';
import { IPopUpBus, IPopUpView } from '../toolkit';

/** The window that shows the minimum age for the game, and the hours when minors may play. */
export abstract class AgeTipPop extends IPopUpView {}

export class OpenAgeTip extends Component {
  open(): void {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(AgeTipPop, true);
  }
}

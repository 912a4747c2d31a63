import { Component } from '../../engine';
import { objectMgr } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import { FinishPopupView } from './interfaces';
import { whereabouts } from './whereabouts';

/** Returns to the home panel when the settlement window has been closed. */
export class FinishShowTip extends Component {
  /** Delay before the home panel appears, in seconds. */
  readTime!: number;

  start(): void {
    objectMgr
      .Single(IPopUpBus)
      .GetPopup(FinishPopupView)
      ?.onClose.Add(() => whereabouts.closeResult(this.readTime));
  }
}

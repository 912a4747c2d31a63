// Spare: keeps nodes that are pinned to the top edge clear of the status bar.

import { Component, Pin } from '../../engine';
import { objectMgr } from '../../framework';
import { ISdkLogin } from '../interfaces';

/** Moves its node down by the height of the status bar. */
export class SafeAreaToTop extends Component {
  onLoad(): void {
    const pin = this.node.get(Pin);
    if (pin?.top !== undefined) pin.top += objectMgr.Single(ISdkLogin).GetStatusBarHeight();
  }
}

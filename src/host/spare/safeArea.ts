// Spare: room for the status bar where a node hangs from the upper edge.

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

// Unused: keeps the status bar from covering a node that is pinned to the top edge of the screen.

import { Component, Pin } from '../../engine';
import { objectMgr } from '../../framework';
import { ISdkLogin } from '../interfaces';

export class SafeAreaToTop extends Component {
  onLoad(): void {
    const pin = this.node.get(Pin);
    if (pin?.top !== undefined) pin.top += objectMgr.Single(ISdkLogin).GetStatusBarHeight();
  }
}

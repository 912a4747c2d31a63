import { Component, device, Pin } from '../engine';
import { objectMgr } from '../framework';
import { ISdkLogin } from './interfaces';

/** Height of the notch and the status bar, which cover the top of the game only on Android. */
const coveredHeight = () => (device.os === 'android' ? objectMgr.Single(ISdkLogin).GetStatusBarHeight() : 0);

/** Moves its node down, so that the phone's notch and status bar do not cover it. */
export class UIAdaptation extends Component {
  start(): void {
    const { x, y } = this.node.position;
    this.node.position = { x, y: y - coveredHeight() };
  }
}

/**
 * Lowers the upper edge of its node, so that the phone's notch and status bar do not cover the content. The
 * lower edge stays in place if it is pinned.
 */
export class FitBelowNotch extends Component {
  /** Height of the empty strip at the top of the content, which the notch may cover. */
  margin = 0;

  onLoad(): void {
    const pin = this.node.get(Pin);
    if (pin?.top !== undefined) pin.top += Math.max(0, coveredHeight() - this.margin);
  }
}

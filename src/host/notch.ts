import { Component, device, Pin } from '../engine';
import { objectMgr } from '../framework';
import { ISdkLogin } from './interfaces';

/** Moves its node down, so that the phone's notch and status bar do not cover it. */
export class UIAdaptation extends Component {
  start(): void {
    if (device.os !== 'android') return;
    const { x, y } = this.node.position;
    this.node.position = { x, y: y - objectMgr.Single(ISdkLogin).GetStatusBarHeight() };
  }
}

/**
 * Lowers the upper edge of its node, so that the phone's notch and status bar do not cover the content. The
 * lower edge stays in place if it is pinned.
 */
export class SafeAreaToTop extends Component {
  /** Height of the empty strip at the top of the content, which the notch may cover. */
  margin = 0;

  onLoad(): void {
    const pin = this.node.get(Pin);
    const height = objectMgr.Single(ISdkLogin).GetStatusBarHeight();
    if (pin?.top !== undefined) pin.top += Math.max(0, height - this.margin);
  }
}

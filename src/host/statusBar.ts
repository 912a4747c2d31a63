import { Component, device } from '../engine/index';
import { objectMgr } from '../framework/index';
import { ISdkLogin } from './index';

/** Moves its node clear of the phone's status bar. */
export class UIAdaptation extends Component {
  start(): void {
    if (device.os !== 'android') return;
    const { x, y } = this.node.position;
    this.node.position = { x, y: y - objectMgr.Single(ISdkLogin).GetStatusBarHeight() };
  }
}

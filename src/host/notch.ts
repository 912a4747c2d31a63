import { Component, device } from '../engine';
import { objectMgr } from '../framework';
import { ISdkLogin } from './interfaces';

/** Moves its node down, clear of the phone's notch and status bar. */
export class UIAdaptation extends Component {
  start(): void {
    if (device.os !== 'android') return;
    const { x, y } = this.node.position;
    this.node.position = { x, y: y - objectMgr.Single(ISdkLogin).GetStatusBarHeight() };
  }
}

import { Component, device } from '../engine';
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

import { Component } from '../engine';

/** Its node hides some seconds after it has first shown. */
export class TimerClose extends Component {
  time = 1;

  start(): void {
    this.after(this.time, () => {
      this.node.active = false;
    });
  }
}

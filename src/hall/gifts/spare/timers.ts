// Unused: timers that keep running while their view is hidden.

import { clock, type Timer } from '../../../engine';

/** Counts down in seconds. Subclasses override `updateView` to show the remaining time. */
export class RedCountDownBase {
  protected leftSecond = 0;
  private timerId?: Timer;

  setLeftTime(seconds: number): void {
    this.reset();
    this.leftSecond = seconds;
    this.updateView();
    if (seconds > 0) this.timerId = clock.every(1, () => this.tick());
  }

  /** Stops the countdown without updating the view. */
  reset(): void {
    this.timerId?.stop();
    this.leftSecond = 0;
  }

  protected updateView(): void {}

  private tick(): void {
    this.leftSecond--;
    if (this.leftSecond <= 0) this.reset();
    this.updateView();
  }
}

/** A one-shot timer. Subclasses override `onTimeStart` and `onTimeEndHandler`. */
export class StateListener {
  /** Whether the timer has expired. False before the first start. */
  protected _timeEnd = false;
  private timerId?: Timer;

  setLeftTime(seconds?: number): void {
    this.timerId?.stop();
    if (!seconds) {
      this.end();
      return;
    }
    this._timeEnd = false;
    this.onTimeStart();
    this.timerId = clock.after(seconds, () => this.end());
  }

  protected onTimeStart(): void {}
  protected onTimeEndHandler(): void {}

  private end(): void {
    this._timeEnd = true;
    this.onTimeEndHandler();
  }
}

// Spare: timers that belong to no view, so they keep running while the player is on another screen.

import { clock, type Timer } from '../../../engine';

/** Counts down every second. Subclasses update the view. */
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

/** Waits once. Subclasses react to the start and the end. */
export class StateListener {
  /** Also false before the first wait. */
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

// Spare: plain timers, tied to no view. Who leaves the screen finds the right time when he comes back.

import { clock, type Timer } from '../../../engine';

/** Counts down by the second; subclasses paint. */
export class RedCountDownBase {
  protected leftSecond = 0;
  private timerId?: Timer;

  setLeftTime(seconds: number): void {
    this.reset();
    this.leftSecond = seconds;
    this.updateView();
    if (seconds > 0) this.timerId = clock.every(1, () => this.tick());
  }

  /** Paints nothing. */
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

/** Waits once; subclasses act at the start and at the end. */
export class StateListener {
  /** False before the first wait too. */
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

/*
 * Runs both timers on fake time and records what their overridable methods see, so that the exact
 * order of ticks and ends can be compared. In each test a timer is started again while an earlier
 * run is still pending, and the recorded values show that the earlier run adds nothing more.
 */
import { expect, test, vi } from 'vitest';
import { RedCountDownBase, StateListener } from './timers';

vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });

test('restarting a countdown replaces the running countdown', () => {
  const seen: number[] = [];
  const countdown = new (class extends RedCountDownBase {
    protected override updateView(): void {
      seen.push(this.leftSecond);
    }
  })();
  const after = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    // Empties `seen` while returning its content, so the next expectation covers only the values
    // recorded since this one.
    return seen.splice(0);
  };
  countdown.setLeftTime(9);
  expect(after(2)).toEqual([9, 8, 7]);
  countdown.setLeftTime(2.5);
  // The third tick takes 0.5 to -0.5, and `tick` then calls `reset` before it updates the view, so
  // the last value is 0 and not a negative number.
  expect(after(9)).toEqual([2.5, 1.5, 0.5, 0]);
  countdown.setLeftTime(0);
  expect(after(9)).toEqual([0]);
  countdown.setLeftTime(3);
  countdown.reset();
  expect(after(9)).toEqual([3]);
});

test('restarting a timer replaces the running timer', () => {
  const seen: string[] = [];
  const wait = new (class extends StateListener {
    protected override onTimeStart(): void {
      seen.push(`start ${this._timeEnd}`);
    }
    protected override onTimeEndHandler(): void {
      seen.push(`end ${this._timeEnd}`);
    }
  })();
  wait.setLeftTime(10);
  vi.advanceTimersByTime(4000);
  wait.setLeftTime(10);
  // At 13.999 seconds in total, the first run would have ended at 10 seconds, while the second is
  // due at 14.
  vi.advanceTimersByTime(9999);
  expect(seen).toEqual(['start false', 'start false']);
  vi.advanceTimersByTime(1);
  wait.setLeftTime(5);
  wait.setLeftTime(0);
  vi.advanceTimersByTime(9999);
  expect(seen.slice(2)).toEqual(['end true', 'start false', 'end true']);
});

import { app } from './app';

/** A scheduled callback, one-off or repeating. */
export interface Timer {
  stop(): void;
}

/** Timers for code that outlives the scene. Components use their own methods `after` and `every` instead. */
export const clock = {
  /** Monotonic time in seconds, for measuring durations. Changing the device's clock does not affect it. */
  now: (): number => performance.now() / 1000,
  after(seconds: number, fn: () => void): Timer {
    const id = setTimeout(fn, seconds * 1000);
    return { stop: () => clearTimeout(id) };
  },
  /**
   * Like `after`, but the time starts again when the game returns from the background. For time limits on replies
   * and downloads, because the game may not receive them in the background.
   */
  limit(seconds: number, fn: () => void): Timer {
    let timer: Timer;
    const start = () => {
      timer = clock.after(seconds, () => {
        if (app.hidden) return;
        stop();
        fn();
      });
    };
    const ignoreReturn = app.onShow(() => {
      timer.stop();
      start();
    });
    const stop = () => {
      timer.stop();
      ignoreReturn();
    };
    start();
    return { stop };
  },
  every(seconds: number, fn: () => void): Timer {
    const id = setInterval(fn, seconds * 1000);
    return { stop: () => clearInterval(id) };
  },
};

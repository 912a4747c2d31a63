import { clock } from '../src/engine';

/** Timers and events that became due while the phone was asleep, in order. */
const overdue = new Map<unknown, () => void>();

/** The clock of the simulated phone. While the phone is asleep, its timers and events wait. */
export const phoneClock = {
  isAsleep: false,

  /** To simulate a phone that is switched off, call `sleep` but never `wake`. */
  sleep(): void {
    phoneClock.isAsleep = true;
  },
  wake(): void {
    phoneClock.isAsleep = false;
    for (const [source, task] of overdue) {
      overdue.delete(source);
      task();
    }
  },
  /**
   * Runs a task as soon as the phone is awake. Of several waiting tasks with the same `source`, only the
   * latest one runs.
   */
  run(task: () => void, source: unknown = task): void {
    if (phoneClock.isAsleep) overdue.set(source, task);
    else task();
  },
};

const pausable =
  (start: typeof clock.after): typeof clock.after =>
  (seconds, fn) => {
    const timer = start(seconds, () => phoneClock.run(fn, timer));
    return {
      stop() {
        timer.stop();
        overdue.delete(timer);
      },
    };
  };
clock.after = pausable(clock.after);
clock.every = pausable(clock.every);

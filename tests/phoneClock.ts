import { clock } from '../src/engine';

/** Everything that came due while the phone was asleep, in order. */
const overdue = new Map<unknown, () => void>();

/** Lets the phone sleep: its timers and events wait until it wakes up, while the server's time goes on. */
export const phoneClock = {
  isAsleep: false,

  /** A phone that never wakes up has been switched off. */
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
  /** Runs a task now, or when the phone wakes up. A source with several tasks runs only the latest one. */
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

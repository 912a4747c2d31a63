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
  every(seconds: number, fn: () => void): Timer {
    const id = setInterval(fn, seconds * 1000);
    return { stop: () => clearInterval(id) };
  },
};

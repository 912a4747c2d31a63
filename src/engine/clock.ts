/** A call that is due, once or again and again. */
export interface Timer {
  stop(): void;
}

/**
 * For what outlives the scene, in seconds of real time. What belongs to a component waits with its own
 * `after` and `every` instead: they pause while it is hidden, and end with it.
 */
export const clock = {
  after(seconds: number, fn: () => void): Timer {
    const id = setTimeout(fn, seconds * 1000);
    return { stop: () => clearTimeout(id) };
  },
  every(seconds: number, fn: () => void): Timer {
    const id = setInterval(fn, seconds * 1000);
    return { stop: () => clearInterval(id) };
  },
};

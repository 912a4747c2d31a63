import { randomFrom } from '../server/random';

/**
 * Makes the random decisions of a test run, and keeps a log. The same seed always leads to the same
 * decisions.
 */
export class SeededRun {
  readonly events: string[] = [];
  private readonly random;
  /** Time of the first event. */
  private start?: number;

  constructor(readonly seed: number) {
    this.random = randomFrom(seed);
  }

  /** Returns a random integer from 0 up to, but not including, `limit`. */
  below(limit: number): number {
    return this.random(limit);
  }

  chance(probability: number): boolean {
    return this.random(1000) < probability * 1000;
  }

  /** Returns a random duration of up to `max` seconds. Short durations are far more likely. */
  seconds(max: number): number {
    return max * (this.random(1000) / 1000) ** 3;
  }

  pick<T>(list: readonly T[]): T {
    return list[this.random(list.length)]!;
  }

  /** Logs an event with the time since the start. Immediate repetitions are left out. */
  log(event: string): void {
    if (this.events.at(-1)?.endsWith(event)) return;
    const now = performance.now();
    this.start ??= now;
    this.events.push(`${((now - this.start) / 1000).toFixed(2)} ${event}`);
  }
}

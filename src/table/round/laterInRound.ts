import { clock, type Timer } from '../../engine';

/** What is still to come of the round on the table. */
const coming: Timer[] = [];

/** Happens after some seconds, unless the table is cleared before: who was cut off may be in the next round by then. */
export function laterInRound(seconds: number, fn: () => void): void {
  coming.push(clock.after(seconds, fn));
}

export function dropWhatComes(): void {
  for (const timer of coming.splice(0)) timer.stop();
}

import { clock, type Timer } from '../../engine';

/** Timers of the current round. */
const pending: Timer[] = [];

/**
 * Calls `fn` after a delay, unless the table is cleared first. After a disconnect, the next round may begin
 * during the delay, and `fn` must not run there.
 */
export function laterInRound(seconds: number, fn: () => void): void {
  pending.push(clock.after(seconds, fn));
}

export function cancelPending(): void {
  for (const timer of pending.splice(0)) timer.stop();
}

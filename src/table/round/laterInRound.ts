import { clock, type Timer } from '../../engine';

/** Timers of the current round. */
const pending: Timer[] = [];

/**
 * Calls `fn` after a delay, unless the table is cleared first. Without this condition, `fn` could run in the
 * next round, which may begin during the delay if the connection was lost.
 */
export function laterInRound(seconds: number, fn: () => void): void {
  pending.push(clock.after(seconds, fn));
}

export function cancelPending(): void {
  for (const timer of pending.splice(0)) timer.stop();
}

import { clock, type Timer } from '../../engine';

/** Timers of the current round. */
const pending: Timer[] = [];

/** Calls `fn` after a delay. Clearing the table cancels the call, so `fn` never runs in the next round. */
export function laterInRound(seconds: number, fn: () => void): void {
  pending.push(clock.after(seconds, fn));
}

export function cancelPending(): void {
  for (const timer of pending.splice(0)) timer.stop();
}

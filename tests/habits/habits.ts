import type { SeededRun } from '../seededRun';

/**
 * What another server or another Android application may do differently while it keeps the same contract, by
 * name. Each function changes the behaviour of the server or the host in `subject`.
 */
export type Habits<T> = Record<string, (subject: T, run: SeededRun) => void>;

/** Picks the habits that a server or a host has in one run. Often it has none. */
export function pickHabits<T>(run: SeededRun, habits: Habits<T>): (keyof Habits<T>)[] {
  const share = run.pick([0, 0.1, 0.3]);
  return Object.keys(habits).filter(() => run.chance(share));
}

export function adopt<T>(names: string[], habits: Habits<T>, subject: T, run: SeededRun): void {
  for (const name of names) habits[name]!(subject, run);
}

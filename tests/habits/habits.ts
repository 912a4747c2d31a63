import type { Core } from '../../server/core';
import type { Encoder } from '../../server/frames';
import type { Session } from '../../server/session';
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

/** The fields of a message, or the properties of a JSON reply. */
export type Fields = Record<string, unknown>;

/** Calls `handle` instead of sending a message. `send` sends it, optionally with `changes` to some fields. */
export function intercept(
  server: Core,
  handle: (send: (changes?: Fields) => void, type: Encoder, fields: Fields, session: Session) => void,
): void {
  const transmit = server.transmit.bind(server);
  server.transmit = (session, type, fields) =>
    handle(changes => transmit(session, type, { ...fields, ...changes }), type, { ...fields }, session);
}

import type { Core } from '../../server/core';
import type { Habits } from './habits';

/** Habits of a server around a round: matchmaking, tables and results. */
export const tableHabits: Habits<Core> = {};

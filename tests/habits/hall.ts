import type { Core } from '../../server/core';
import type { Habits } from './habits';

/** Habits of a server at the login and in the hall: player's data, rewards, tasks, withdrawals. */
export const hallHabits: Habits<Core> = {};

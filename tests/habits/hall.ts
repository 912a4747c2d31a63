import type { Core } from '../../server/core';
import type { Habits } from './habits';

/** Habits of a server in the hall: rewards, tasks, the wheel, withdrawals. */
export const hallHabits: Habits<Core> = {};

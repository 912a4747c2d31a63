import type { Core } from '../../server/core';
import type { Habits } from './habits';

/** Habits of a server from the first connection until the hall shows the player's data. */
export const loginHabits: Habits<Core> = {};

import type { FakeHost } from '../../src/host/fakeHost';
import type { Habits } from './habits';

/** Habits of an Android application: the order and the time of its callbacks, and what they contain. */
export const hostHabits: Habits<FakeHost> = {};

import type { Account } from './account';

const ROUNDS_PER_LEVEL = 5;

/** The player's level, and their progress towards the next one. */
export const levelOf = ({ firstLevel, rounds }: Account) => ({
  level: firstLevel + Math.floor(rounds / ROUNDS_PER_LEVEL),
  level_percentage: `${((rounds % ROUNDS_PER_LEVEL) * 100) / ROUNDS_PER_LEVEL}%`,
});

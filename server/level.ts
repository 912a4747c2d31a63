import type { Account } from './account';

const ROUNDS_PER_LEVEL = 5;

/** How far the player has come, and how far he is on the way to the next level. */
export const levelOf = ({ firstLevel, rounds }: Account) => ({
  level: firstLevel + Math.floor(rounds / ROUNDS_PER_LEVEL),
  level_percentage: `${((rounds % ROUNDS_PER_LEVEL) * 100) / ROUNDS_PER_LEVEL}%`,
});

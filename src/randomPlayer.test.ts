import { expect, test } from 'vitest';
import { playRandomRounds } from '../tests/randomPlayer';
import '../tests/world'; // compiles the game before the test starts

// To play 1000 rounds: SEED=1 ROUNDS=1000 npx vitest run --project unit randomPlayer

const { SEED = 7, ROUNDS = 10 } = process.env;
const ROUNDS_PER_SEED = 5;

test('after random failures, the game shows the same cards and balance as the server', async () => {
  const failedSeeds: number[] = [];
  const first = Number(SEED);
  for (let seed = first; seed < first + Number(ROUNDS) / ROUNDS_PER_SEED; seed++) {
    await playRandomRounds(seed, ROUNDS_PER_SEED).catch(({ message }) => {
      failedSeeds.push(seed);
      console.log(message);
    });
  }
  expect(failedSeeds).toEqual([]);
}, 3_600_000);

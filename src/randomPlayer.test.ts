import { expect, test } from 'vitest';
import { sitting } from '../tests/randomPlayer';
import '../tests/world'; // compiled here, so that no test waits for it

// By hand, with any other first seed: SEED=1 ROUNDS=1000 npx vitest run --project unit randomPlayer

const { SEED = 7, ROUNDS = 10 } = process.env;
const SITTING = 5;

test('whatever happens, the player keeps his hand, his money and his way back', async () => {
  const bad: number[] = [];
  const first = Number(SEED);
  for (let seed = first; seed < first + Number(ROUNDS) / SITTING; seed++) {
    await sitting(seed, SITTING).catch(({ message }) => {
      bad.push(seed);
      console.log(message);
    });
  }
  expect(bad).toEqual([]);
}, 3_600_000);

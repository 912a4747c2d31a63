import { beforeAll, expect, test } from 'vitest';
import { leftovers } from '../../../tests/leftovers';
import { startButton } from '../../../tests/nodePaths';
import { act, isTurn, leave, playOn, press, start } from '../../../tests/player';
import { enterHall, server, until } from '../../../tests/world';
import { stage } from '../../engine';
import { proto } from '../../protocol';

beforeAll(() => enterHall());

/** Plays two turns, and asks for a hint in the third one. */
async function playHalf(): Promise<void> {
  for (const turn of [1, 2, 3]) {
    await until(isTurn);
    if (turn < 3) await act();
  }
  await press('hint');
}

test.each([
  ['has been settled', () => playOn().then(leave)],
  [
    'ended during a disconnect',
    async () => {
      await playHalf();
      server.dropTable();
      server.cut();
      await until(startButton);
    },
  ],
  [
    'ended right before the scene was reloaded',
    async () => {
      await playHalf();
      server.push(proto.NotSettlement, {});
      server.dropTable();
      stage.load('main');
      await until(startButton);
    },
  ],
])('nothing remains of a round that %s', async (_, end) => {
  server.set({ seed: 15, seat: 1, firstBidder: 1 }); // the client plays the last cards automatically
  await start();
  await end();
  expect(leftovers()).toEqual([]);
});

/*
 * Saves the balances of three players, changes them and checks which seats get marked.
 */
import { beforeEach, expect, test } from 'vitest';
import { openTable } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IPlayersModel, IReachTipBus } from './interfaces';

beforeEach(openTable);

test('a seat is marked if its player has reached a balance of 300 yuan during the round', () => {
  const players = objectMgr.Single(IPlayersModel);
  const bus = objectMgr.Single(IReachTipBus);
  // Seat 0 crosses the limit, from 299.99 to 300. Seat 1 already had 300 before it rose to 350,
  // and seat 2 falls from 250 to 200.
  const start = [299.99, 300, 250];
  players.array = start.map((money, id) => ({ id, info: { money } }));
  bus.SavePlayersMoney();
  for (const [id, money] of [300, 350, 200].entries()) players.array[id]!.info.money = money;
  bus.Run();
  expect(seats.map(seat => shown(`${seat}/ReachTipView/Figure`))).toEqual([true, false, false]);
});

/*
 * Checks the withdrawn totals at the three seats of the table.
 */
import { expect, test } from 'vitest';
import { seats } from '../../../tests/nodePaths';
import { enterHall } from '../../../tests/world';
import { find, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IWithDrawTipBus } from './interfaces';

test('each seat shows how much its player has withdrawn', async () => {
  await enterHall();
  const tips = seats.map(seat => `${seat}/PlayerView/WithDrawTipView/View`);
  const look = () => tips.map(tip => find(tip).active && text(`${tip}/moneyTxt`));
  const bus = objectMgr.Single(IWithDrawTipBus);
  // Pairs each amount with an id out of order: id 2 gets 120, id 0 gets 0, id 1 gets 5. Id 3 has
  // no seat here and must do no harm.
  bus.Process([120, 0, 5, 9].map((money, i) => ({ id: [2, 0, 1, 3][i]!, money })));
  expect(look()).toEqual([false, '已提5', '已提120']);
  bus.Process([{ id: 2, money: 0 }]);
  expect(look()).toEqual([false, '已提5', false]);
});

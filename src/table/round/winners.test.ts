import { expect, test } from 'vitest';
import { objectMgr } from '../../framework';
import { IMasterModel } from '../bidding/interfaces';
import { IWinBus } from './interfaces';
import './winners';
import '../bidding/landlord';

test.each([
  // landlord, seat that finishes first, winners
  [0, 0, [0]],
  [1, 1, [1]],
  [1, 2, [0, 2]],
  [2, 0, [0, 1]],
])('landlord %i, seat %i finishes first: %j win', (landlord, first, winners) => {
  objectMgr.Single(IMasterModel).id = landlord;
  const sides = objectMgr.Single(IWinBus);
  expect([0, 1, 2].filter(seat => sides.isWin(first, seat))).toEqual(winners);
  expect(sides.getWin(first, 0)).toBe(winners.includes(0) ? 0 : 1);
});

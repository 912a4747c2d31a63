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
])(
  'if the landlord is at seat %i and seat %i finishes first, the winners are %j',
  (landlord, first, winners) => {
    objectMgr.Single(IMasterModel).id = landlord;
    const sides = objectMgr.Single(IWinBus);
    expect([0, 1, 2].filter(seat => sides.isWin(first, seat))).toEqual(winners);
    expect(sides.getWin(first, 0)).toBe(winners.includes(0) ? 0 : 1);
  },
);

import { expect, test } from 'vitest';
import { objectMgr } from '../../framework';
import { ICardCountConvert, ICountDownConvert, ITokenConvert } from './interfaces';
import '../../registration';

objectMgr.Single(ITokenConvert).seat = 1;

test("the player's seat is always number 0 in the client, but not on the server", () => {
  const counts = objectMgr.Single(ICardCountConvert).toModel([17, 16, 20]);
  expect(counts).toEqual([
    { id: 2, count: 17 },
    { id: 0, count: 16 },
    { id: 1, count: 20 },
  ]);
  const turns = objectMgr.Single(ICountDownConvert);
  expect(turns.toModel({ nextSeat: 2, countdown: 15 })).toEqual({ id: 1, lastTime: 15 });
  expect(turns.toModel({ nextSeat: -1, countdown: 15 })).toEqual({ id: -1, lastTime: 0 });
});

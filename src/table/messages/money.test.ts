import { expect, test } from 'vitest';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IPlayerConvert, IPlayersModel, Result } from '../seats/interfaces';
import { IMoneyTipsConvert, ITokenConvert } from './interfaces';
import '../../registration';

objectMgr.Single(ITokenConvert).seat = 1;

test("the client reads each seat's gain or loss and the other players' balances from a settlement", () => {
  const players = objectMgr.Single(IPlayersModel);
  players.array = [0, 1].map(id => ({ id, info: { money: 5 } })); // nobody at the third seat
  const bills = [
    { seatNo: 0, changeChips: 0, chips: 100 },
    { seatNo: 1, changeChips: -250, chips: 200 },
    { seatNo: 2, changeChips: 1999, chips: 35050.00000000001 },
  ].map(bill => Object.assign(new proto.UserBill(), bill));
  expect(objectMgr.Single(IMoneyTipsConvert).toMoneyTips(bills)).toEqual([
    { id: 2, mondy: 0, win: Result.Loss },
    { id: 0, mondy: 2.5, win: Result.Loss },
    { id: 1, mondy: 19.99, win: Result.Win },
  ]);
  objectMgr.Single(IPlayerConvert).toUserInfos(bills);
  expect(players.array.map(({ info }) => info.money)).toEqual([5, 350.5]);
});

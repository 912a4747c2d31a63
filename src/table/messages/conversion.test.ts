import { beforeEach, expect, test } from 'vitest';
import '../../registration';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IOutCardCountBus, RuleType } from '../plays/interfaces';
import { IPlayerConvert, IPlayersModel, Result } from '../seats/interfaces';
import { IOutCardTipTaker, UserOperationType } from '../turns/interfaces';
import {
  ICardConvert,
  ICardCountConvert,
  ICountDownConvert,
  ILastCardConvert,
  IMoneyTipsConvert,
  ITokenConvert,
} from './interfaces';

const seats = objectMgr.Single(ITokenConvert);
beforeEach(() => {
  seats.seat = 1;
});

test('each card travels as one number', () => {
  const convert = objectMgr.Single(ICardConvert);
  const deck = [1, 2, 3, 4].flatMap(suit => Array.from({ length: 13 }, (_, i) => suit * 16 + i + 1));
  deck.push(0x5e, 0x5f);
  expect(convert.ToRemotes(convert.ToLocals(deck))).toEqual(deck);
  const known = [0x11, 0x43, 0x42, 0x2d, 0x5e, 0x5f];
  expect(convert.ToLocals(known)).toEqual([
    { num: 11, color: 3 },
    { num: 0, color: 0 },
    { num: 12, color: 0 },
    { num: 10, color: 2 },
    { num: 13, color: 4 },
    { num: 13, color: 5 },
  ]);
});

test('what the server tells by seat is told from the own one', () => {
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

test('bottom cards are secret, or known', () => {
  const convert = objectMgr.Single(ILastCardConvert);
  expect(convert.getLastCard()).toEqual({ id: 3, cards: undefined });
  expect(convert.getLastCard(new proto.FinalCards())).toEqual({ id: 3, cards: [] });
});

test('a bill is a tip at every seat, and the balance of the others', () => {
  const players = objectMgr.Single(IPlayersModel);
  players.array = [0, 1].map(id => ({ id, info: { money: 5 } })); // nobody at the third seat
  const bills = [
    { seatNo: 0, changeChips: 0, chips: 100 },
    { seatNo: 1, changeChips: -250, chips: 200 },
    { seatNo: 2, changeChips: 1999, chips: 35050 },
  ].map(bill => Object.assign(new proto.UserBill(), bill));
  expect(objectMgr.Single(IMoneyTipsConvert).toMoneyTips(bills)).toEqual([
    { id: 2, mondy: 0, win: Result.Loss },
    { id: 0, mondy: 2.5, win: Result.Loss },
    { id: 1, mondy: 19.99, win: Result.Win },
  ]);
  objectMgr.Single(IPlayerConvert).toUserInfos(bills);
  expect(players.array.map(({ info }) => info.money)).toEqual([5, 350.5]);
});

test.each([
  ['the last cards of a seat', RuleType.Two, 0, UserOperationType.EmptyCard],
  ['a pass', RuleType.None, 5, UserOperationType.NotOutCard],
  ['an ordinary play', RuleType.Two, 5, -1],
  ['a pass of a seat whose cards are not told', RuleType.None, undefined, UserOperationType.NotOutCard],
])('tip for %s', (_, type, count, state) => {
  const cardCounts = count === undefined ? [] : [{ id: 2, count }];
  const notice = {
    previousToken: 2,
    cardCounts,
    cardsType: { id: 2, state: type },
    countdown: { id: 0, lastTime: 20 },
    outcard: { id: 2, cards: [] },
  };
  const plays = objectMgr.Single(IOutCardCountBus);
  const tips = objectMgr.Single(IOutCardTipTaker);
  plays.Clear();
  expect(tips.getOutCardTip(notice).state).toBe(-1); // before anyone has played
  plays.Inc(2);
  expect(tips.getOutCardTip(notice)).toEqual({ id: 2, state });
});

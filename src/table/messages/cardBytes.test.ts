import { expect, test } from 'vitest';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { ICardConvert, ILastCardConvert } from './interfaces';
import '../../registration';

test('each card is encoded as one number', () => {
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

test('bottom cards are undefined while the server keeps them secret', () => {
  const convert = objectMgr.Single(ILastCardConvert);
  expect(convert.getLastCard()).toEqual({ id: 3, cards: undefined });
  expect(convert.getLastCard(new proto.FinalCards())).toEqual({ id: 3, cards: undefined });
});

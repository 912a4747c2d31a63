/*
 * Follows plays through `IOutCardBus` to the pictures on the table. It covers the order of the
 * cards, the sound, the landlord's mark and the moments when a play disappears.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { cards, pictures } from '../../../tests/cards';
import { openTable, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IMasterView } from '../bidding/interfaces';
import { MasterView } from '../bidding/landlordMarks';
import { ICardsBus } from '../cards/interfaces';
import { IOutCardSound } from '../sounds/interfaces';
import { IOutCardBus } from './interfaces';

beforeEach(openTable);

test('a seat shows its latest play until its next turn, with the cards grouped by rank', async () => {
  const sound = vi.spyOn(objectMgr.Single(IOutCardSound), 'Play');
  const plays = objectMgr.Single(IOutCardBus);
  // The small joker is given first but shown second, so the play is sorted before it is painted.
  plays.MuteProcess({ id: 2, cards: cards('sb') });
  await pass(0.1);
  expect(pictures(`${seats[2]}/OutCardsView/Cards`)).toEqual(['JOKER黑色 大王', 'JOKER红色 小王']);

  // Makes seat 1 the landlord. Its mark is expected on the last card of the play only.
  for (const mark of objectMgr.GetNewedObjects(IMasterView)) mark.active = mark.id === 1;
  const play = { id: 1, cards: cards('4♥K♦T♣4♠4♦K♣') };
  plays.Process(play);
  await pass(0.1);
  expect(pictures(`${seats[1]}/OutCardsView/Cards`)).toEqual([
    '4黑色 黑',
    '4红色 红',
    '4红色 方',
    'K黑色 梅',
    'K红色 方',
    '10黑色 梅',
  ]);
  // The play of seat 1 makes it seat 2's turn, which removes the jokers.
  expect(pictures(`${seats[2]}/OutCardsView/Cards`)).toEqual([]);
  // The sound receives the grouped cards: three fours, two kings, then the ten.
  expect(sound).toHaveBeenCalledWith({ id: 1, cards: cards('4♠4♥4♦K♣K♦T♣') });
  const marked = find(`${seats[1]}/OutCardsView/Cards`).children.map(card => card.get(MasterView)?.active);
  expect(marked).toEqual([false, false, false, false, false, true]);

  // `ClearLast` leaves played cards alone, and only `Clear` removes them.
  objectMgr.Single(ICardsBus).ClearLast();
  expect(pictures(`${seats[1]}/OutCardsView/Cards`)).toHaveLength(6);
  plays.Clear();
  expect(pictures(`${seats[1]}/OutCardsView/Cards`)).toEqual([]);
});

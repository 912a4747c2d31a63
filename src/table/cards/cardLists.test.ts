/*
 * Checks that a revealed hand survives the clearing of the table and uses the right layout for
 * each rank.
 */
import { beforeEach, expect, test } from 'vitest';
import { cards, cardsIn, pictures } from '../../../tests/cards';
import { openTable, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { IForeacher, IIdFilter, objectMgr } from '../../framework';
import { IOutCardBus } from '../plays/interfaces';
import { ICardsBus, ICardsViewBus, IShowCardsView } from './interfaces';

beforeEach(openTable);

test('a revealed hand stays visible when all other cards on the table are cleared', async () => {
  const held = { id: 1, cards: cards('3♦K♠3♠') };
  // Fills the view without ICardsBus.Process, so the cards are not sorted and keep the order 3♦ K♠
  // 3♠.
  objectMgr.Single(IForeacher).Model(IShowCardsView, IIdFilter, ICardsViewBus, held);
  // Clears the views registered as ICardsView; the revealed hand is registered as IShowCardsView
  // instead.
  objectMgr.Single(ICardsBus).ClearLast();
  objectMgr.Single(IOutCardBus).Clear();
  await pass(0.1);
  expect(pictures(`${seats[1]}/ShowCardsView/Cards`)).toEqual(['3红色 方', 'K黑色 黑', '3黑色 黑']);
  const middles = cardsIn(`${seats[1]}/ShowCardsView/Cards`).map(card =>
    ['big', 'person'].filter(name => card.find(`Layout/Normal/${name}`)!.shown),
  );
  expect(middles).toEqual([['big'], ['person'], ['big']]); // a person replaces the large suit on J, Q and K
});

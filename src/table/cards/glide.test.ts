import { expect, test } from 'vitest';
import { cards, cardsIn } from '../../../tests/cards';
import { openTable, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { objectMgr } from '../../framework';
import { IOutCardBus } from '../plays/interfaces';
import { ICardsBus } from './interfaces';

test('played cards glide from the hand to the table', async () => {
  await openTable();
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards('AKQJT9876543') });
  await pass(0.5);
  const hand = cardsIn(`${seats[0]}/PlayerCardsViewDrag_Sorted/Rows`);
  const from = [hand[0]!, hand.at(-1)!].map(card => card.worldPosition);
  objectMgr.Single(IOutCardBus).MuteProcess({ id: 0, cards: cards('A3') });
  await pass(1 / 60);
  const play = cardsIn(`${seats[0]}/OutCardsView/Cards`);
  const remaining = () =>
    play.map((card, i) => {
      const [now, to] = [card.find('Soft')!.worldPosition, card.worldPosition];
      return Math.hypot(now.x - to.x, now.y - to.y) / Math.hypot(from[i]!.x - to.x, from[i]!.y - to.y);
    });
  expect(Math.min(...remaining())).toBeGreaterThan(0.6);
  await pass(0.2);
  expect(Math.max(...remaining())).toBeLessThan(0.03);
});

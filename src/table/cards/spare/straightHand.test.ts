/*
 * Checks the hand with two straight rows, where a card leaving the lower row is replaced from the
 * upper one. It shows a hand of 17, plays cards through `ICardSelectBus` and compares the ids in
 * both rows after each stage.
 */
import { expect, test } from 'vitest';
import { cards } from '../../../../tests/cards';
import { part, prefab } from '../../../engine';
import { boot, find, run } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import '../../../registration';
import { PlayerCardsViewDrag } from '../../../scenes/spare/ownHand';
import { GameState } from '../../round/interfaces';
import { TokenView } from '../../seats/places';
import { CardView } from '../cardFace';
import { ICardSelectBus, ICardsBus, IOwnCardsViewAnimBus } from '../interfaces';

const selection = objectMgr.Single(ICardSelectBus);
const ids = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => from + i);

test('when a card leaves the lower row of the hand, a card from the upper row takes its place', async () => {
  const seat = { name: 'Seat', with: [part(TokenView)], children: [PlayerCardsViewDrag] };
  await boot({ table: prefab({ children: [seat] }) }, 'table');
  await run(0.05);
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Playing);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards('22AAKKQQJJ9987654') });
  const rows = () =>
    ['Row0', 'Row1'].map(name =>
      find(`Seat/PlayerCardsViewDrag/Rows/${name}`).children.map(card => card.get(CardView)!.id),
    );
  // The divider for 17 cards is 9. The card that would be the ninth in the upper row moves down,
  // and so does each one after it, which leaves 8 above.
  expect(rows()).toEqual([ids(0, 8), ids(8, 17)]);
  selection.ClearSelectedCards({ id: 0, cards: cards('7') });
  // The seven has id 13 in the lower row. Card 7, the last of the upper row, moves to the front of
  // the lower one.
  expect(rows()).toEqual([ids(0, 7), [7, 8, 9, 10, 11, 12, 14, 15, 16]]);
  selection.ClearSelectedCards({ id: 0, cards: cards('22AAKK') });
  // Only card 6 is left in the upper row by now, so this removal brings the whole lower row up.
  selection.ClearSelectedCards({ id: 0, cards: cards('4') });
  expect(rows()).toEqual([[6, 7, 8, 9, 10, 11, 12, 14, 15], []]);
});

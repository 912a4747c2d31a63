/*
 * Checks the tips beside the seats from two sides. The first tests send tips to
 * `IUserOperationTipBus` and look at the pictures and their positions; the last one passes discard
 * notices to `IOutCardTipTaker` and checks which tip it derives from them, without displaying it.
 */
import { beforeEach, expect, test } from 'vitest';
import { cards, cardsIn } from '../../../tests/cards';
import { openTable, pass, pictured } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IOutCardBus, IOutCardCountBus, RuleType } from '../plays/interfaces';
import { IOutCardTipTaker, IUserOperationTipBus, UserOperationType } from './interfaces';

beforeEach(openTable);

test('a seat shows its latest action until its next turn', () => {
  const tips = objectMgr.Single(IUserOperationTipBus);
  // One entry for each seat, empty if no tip is visible there.
  const all = () => seats.map(seat => pictured(`${seat}/UserOperationTipView`).join());
  tips.Process({ id: 0, state: UserOperationType.NotCallScore });
  tips.Process({ id: 1, state: UserOperationType.OneScore });
  expect(all()).toEqual(['不叫', '1分', '']);
  tips.Process({ id: 2, state: UserOperationType.NotOutCard });
  // Seat 2 is followed by seat 0, whose tip disappears; seat 1 keeps its own.
  expect(all()).toEqual(['', '1分', '不出']);
  tips.Process({ id: 2, state: UserOperationType.EmptyCard });
  expect(all()).toEqual(['', '1分', '出完了']);
  tips.Clear();
  expect(all()).toEqual(['', '', '']);
});

test.each([0, 1, 2])(
  'at seat %d, bids of 1 and 2 appear at the same position and never cover cards',
  async id => {
    const tips = objectMgr.Single(IUserOperationTipBus);
    const place = (name: keyof typeof UserOperationType) => {
      tips.Process({ id, state: UserOperationType[name] });
      return find(`${seats[id]}/UserOperationTipView/${name}`).worldPosition;
    };
    const call = place('OneScore');
    expect(place('Master')).toEqual(call);
    // Hides the tip so that it is shown anew, and placed anew, once cards lie on the table.
    tips.Clear();
    objectMgr.Single(IOutCardBus).MuteProcess({ id, cards: cards('3456789') });
    // Gives the played cards time to arrive before positions are compared.
    await pass(0.3);
    const { x, y } = place('Master');
    for (const card of cardsIn(`${seats[id]}/OutCardsView/Cards`)) {
      // Converts the tip's position to the card's own coordinates, so the limits below also hold
      // for cards that are scaled or rotated.
      const distance = card.toLocal({ x, y });
      expect(Math.abs(distance.x) > 100 || Math.abs(distance.y) > 135).toBe(true);
    }
  },
);

// Columns: the case, the type of the play, the cards left to the seat, and the expected state. An
// undefined count leaves the seat out of `cardCounts`.
test.each([
  ['playing its last cards', RuleType.Two, 0, UserOperationType.EmptyCard],
  ['a pass', RuleType.None, 5, UserOperationType.NotOutCard],
  ['an ordinary play', RuleType.Two, 5, -1],
  ['a pass with an unknown card count', RuleType.None, undefined, UserOperationType.NotOutCard],
])('a seat shows the right tip after %s', (_, type, count, state) => {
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
  // Resets the count of plays, since the tip also depends on whether anyone has played.
  plays.Clear();
  expect(tips.getOutCardTip(notice).state).toBe(-1); // nobody has played yet
  plays.Inc(2);
  expect(tips.getOutCardTip(notice)).toEqual({ id: 2, state });
});

/*
 * Runs the effects of plays on an opened table and reads the result from the scene nodes. The
 * first two tests send types of plays straight to `ICardsTypeBus`, so no cards are needed. The
 * last one shows cards without starting an effect and compares positions only.
 */
import { beforeEach, expect, test } from 'vitest';
import { cards, cardsIn } from '../../../tests/cards';
import { openTable, pass, pictured } from '../../../tests/client';
import { seats, table } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ICardsTypeBus, IOutCardBus, RuleType } from './interfaces';

beforeEach(openTable);

test('the effect of a play runs once, and ends early if the same player passes on their next turn', async () => {
  // Gives one list per seat with the names of its active effect nodes.
  const effects = () =>
    find(`${table}/RuleEffect`).children.map(seat =>
      seat.children.filter(node => node.active).map(node => node.name),
    );
  const play = (id: number, state: RuleType) => objectMgr.Single(ICardsTypeBus).Process({ id, state });
  expect(effects()).toEqual([[], [], []]);
  play(0, RuleType.Bomb);
  play(2, RuleType.PlantOne);
  await pass(0.5);
  expect(effects()).toEqual([['Bomb'], [], ['Plant']]);
  // A pass has the type `None`. It hides the bomb of seat 0 at once, while the plane of seat 2
  // runs on to its own end.
  play(0, RuleType.None);
  expect(effects()).toEqual([[], [], ['Plant']]);
  await pass(1);
  expect(effects()).toEqual([[], [], []]);
});

// Both kinds of four with kickers share their words, and so do all three kinds of planes.
test.each([
  [RuleType.ThreeOne, '三带一'],
  [RuleType.ThreeTwo, '三带二'],
  [RuleType.FourTwo, '四带二'],
  [RuleType.Four2One, '四带二'],
  [RuleType.PlantOne, '飞机'],
  [RuleType.PlantTwo, '飞机'],
  [RuleType.SequenceThree, '飞机'],
  [RuleType.SequenceOne, '顺子'],
  [RuleType.SequenceTwo, '连对'],
  [RuleType.Bomb, '炸弹'],
  [RuleType.KingBomb, '王炸'],
])('the effect of a play of type %d shows the words %s', (state, words) => {
  objectMgr.Single(ICardsTypeBus).Process({ id: 1, state });
  expect(pictured(`${table}/RuleEffect`)).toEqual([words]);
});

test('the effects of a play appear below its cards, and the rocket starts in the middle', async () => {
  for (const [id, seat] of seats.entries()) {
    objectMgr.Single(IOutCardBus).MuteProcess({ id, cards: cards('sb') });
    await pass(0.3);
    const [card] = cardsIn(`${seat}/OutCardsView/Cards`);
    const effects = find(`${table}/RuleEffect`).children[id]!;
    // With 0 digits, `toBeCloseTo` accepts a difference below 0.5.
    expect(effects.worldPosition.y).toBeCloseTo(card!.bounds().y, 0);
    expect(Math.abs(effects.find('KingBomb/Pad')!.worldPosition.x - 540)).toBeLessThan(20);
  }
});

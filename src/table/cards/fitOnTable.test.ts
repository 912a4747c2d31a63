import { expect, test } from 'vitest';
import { cards, cardsIn } from '../../../tests/cards';
import { openTable, pass } from '../../../tests/client';
import { buttons, own, seats, table } from '../../../tests/nodePaths';
import { display, type Point, type SceneNode } from '../../engine';
import { find } from '../../engine/drive';
import { IForeacher, IIdFilter, objectMgr } from '../../framework';
import { IOutCardBus } from '../plays/interfaces';
import { Place } from '../seats/interfaces';
import { ICountDownBus, IUserOperationBus } from '../turns/interfaces';
import { ICardsViewBus, ILastCardBus, IShowCardsView } from './interfaces';

/** The corners of the area where a card's rank is printed, in world coordinates. */
const rankCorners = (card: SceneNode) => [-92, -36].flatMap(x => [67, 127].map(y => card.toWorld({ x, y })));
function covers(card: SceneNode, point: Point): boolean {
  const { x, y } = card.toLocal(point);
  return Math.abs(x) < 100 && Math.abs(y) < 135;
}
/** Whether any part of a card's large suit symbol is visible. */
const showsSuit = (card: SceneNode, i: number, all: SceneNode[]) =>
  [0, 70].some(x => !all.slice(i + 1).some(other => covers(other, card.toWorld({ x, y: -69 }))));
const isReadable = (card: SceneNode, i: number, all: SceneNode[]) =>
  card.bounds().width > 120 &&
  rankCorners(card).every(
    ({ x, y }) => x > 0 && x < 1080 && y > 880 && !all.slice(i + 1).some(o => covers(o, { x, y })),
  );

/** The upper edge of a selected card in the middle of the player's hand. */
const HAND_TOP = 600;

const all = '2222AAAAKKKKQQQQJJJJ';
const plays = ['2', 'sb', '34567', '3334445566', '3456789TJQKA', 'b22AKKKTT99887766', all];

/** Shows cards as the latest play of a seat and as its revealed hand. */
function show(id: number, text: string): void {
  const model = { id, cards: cards(text) };
  objectMgr.Single(IForeacher).Model(IShowCardsView, IIdFilter, ICardsViewBus, model);
  objectMgr.Single(IOutCardBus).MuteProcess(model);
}

test.each([1920, 2400])(
  'at a screen height of %d, the ranks on all cards of the other two players are readable',
  async height => {
    display.visible = { ...display.visible, height };
    await openTable();
    for (const play of plays) {
      for (const id of [1, 2]) show(id, play);
      await pass(0.3);
      for (const view of ['OutCardsView', 'ShowCardsView']) {
        const [right, left] = [1, 2].map(seat => cardsIn(`${seats[seat]}/${view}/Cards`));
        expect([...left!.filter(isReadable), ...right!.filter(isReadable)]).toHaveLength(2 * play.length);
        expect([...left!.filter(showsSuit), ...right!.filter(showsSuit)]).toHaveLength(2);
        expect(left!.some(card => right!.some(other => covers(other, card.worldPosition)))).toBe(false);
      }
    }
    display.visible = { ...display.visible, height: 1920 };
  },
);

test.each([1920, 2400])(
  'at a screen height of %d, the bid buttons, the countdown and the bottom cards do not overlap',
  async height => {
    display.visible = { ...display.visible, height };
    await openTable();
    objectMgr.Single(IUserOperationBus).MasterState(0);
    objectMgr.Single(ICountDownBus).Process({ id: 0, lastTime: 9 });
    objectMgr.Single(ILastCardBus).Process({ id: Place.BottomCards });
    await pass(0.3);
    const column = [buttons.call1, `${own}/CountDownView/View/picture`, `${table}/LastCards/View/List/Cards`];
    const edges = column.flatMap(path => {
      const { y, height } = find(path).bounds();
      return [y, y + height];
    });
    expect(edges).toEqual([...edges].sort((a, b) => a - b));
    display.visible = { ...display.visible, height: 1920 };
  },
);

test("the player's own cards on the table and the panels of the other two players fit on the screen", async () => {
  await openTable();
  const isOnScreen = (node: SceneNode) => {
    const { x, width } = node.bounds();
    return x >= 0 && x + width <= 1080;
  };
  for (const play of plays) {
    show(0, play);
    await pass(0.3);
    const shown = ['OutCardsView', 'ShowCardsView'].flatMap(view => cardsIn(`${seats[0]}/${view}/Cards`));
    expect(shown.filter(isOnScreen), play).toHaveLength(2 * play.length);
    const lowest = Math.min(...cardsIn(`${seats[0]}/OutCardsView/Cards`).map(card => card.bounds().y));
    expect(lowest).toBeGreaterThan(HAND_TOP);
  }
  expect([1, 2].map(id => isOnScreen(find(`${seats[id]}/PlayerView`)))).toEqual([true, true]);
});

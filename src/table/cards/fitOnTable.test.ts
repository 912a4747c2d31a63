import { expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { CanvasRoot, display, type Point, part, prefab, type SceneNode } from '../../engine';
import { boot, find, run } from '../../engine/drive';
import { IForeacher, IIdFilter, objectMgr } from '../../framework';
import '../../registration';
import { Game } from '../../scenes/table';
import { IOutCardBus } from '../plays/interfaces';
import { GameState } from '../round/interfaces';
import { IUserOperationBus } from '../turns/interfaces';
import { CardView } from './cardFace';
import { ICardsBus, ICardsViewBus, IOwnCardsViewAnimBus, IShowCardsView } from './interfaces';

const table = prefab({ children: [{ name: 'Canvas', with: [part(CanvasRoot)], children: [Game] }] });
const at = 'Canvas/Game/Table';
const seats = ['SelfTokenView', 'TokenView1', 'TokenView2'].map(seat => `${at}/${seat}`);
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));
const start = async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await boot({ table }, 'table');
  await pass(0.05);
};

const cardsIn = (path: string) =>
  find(path)
    .getAllBelow(CardView)
    .map(card => card.node);
/** The corners of its rank, in the world. */
const rank = (card: SceneNode) => [-92, -36].flatMap(x => [67, 127].map(y => card.toWorld({ x, y })));
function covers(card: SceneNode, point: Point): boolean {
  const { x, y } = card.toLocal(point);
  return Math.abs(x) < 100 && Math.abs(y) < 135;
}
const isRead = (card: SceneNode, i: number, all: SceneNode[]) =>
  rank(card).every(
    ({ x, y }) => x > 0 && x < 1080 && y > 880 && !all.slice(i + 1).some(o => covers(o, { x, y })),
  );

test.each([1920, 2400])("every rank of neighbours' plays can be read on a screen %d high", async height => {
  display.visible = { ...display.visible, height };
  await start();
  const all = '2222AAAAKKKKQQQQJJJJ';
  for (const play of ['2', 'sb', '34567', '3334445566', '3456789TJQKA', all]) {
    for (const id of [1, 2]) {
      const model = { id, cards: cards(play) };
      objectMgr.Single(IForeacher).Model(IShowCardsView, IIdFilter, ICardsViewBus, model);
      objectMgr.Single(IOutCardBus).MuteProcess(model);
    }
    await pass(0.3);
    for (const view of ['OutCardsView', 'ShowCardsView']) {
      const [right, left] = [1, 2].map(seat => cardsIn(`${seats[seat]}/${view}/Cards`));
      expect([...left!.filter(isRead), ...right!.filter(isRead)]).toHaveLength(2 * play.length);
      expect(left!.some(card => right!.some(other => covers(other, card.worldPosition)))).toBe(false);
    }
  }
  display.visible = { ...display.visible, height: 1920 };
});

test('own cards leave from where they lay in the hand', async () => {
  await start();
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards('AKQJT9876543') });
  await pass(0.5);
  const hand = cardsIn(`${seats[0]}/PlayerCardsViewDrag_Sorted/Rows`);
  const from = [hand[0]!, hand.at(-1)!].map(card => card.worldPosition);
  objectMgr.Single(IOutCardBus).MuteProcess({ id: 0, cards: cards('A3') });
  await pass(1 / 60);
  const play = cardsIn(`${seats[0]}/OutCardsView/Cards`);
  const way = () =>
    play.map((card, i) => {
      const [now, to] = [card.find('Soft')!.worldPosition, card.worldPosition];
      return Math.hypot(now.x - to.x, now.y - to.y) / Math.hypot(from[i]!.x - to.x, from[i]!.y - to.y);
    });
  expect(Math.min(...way())).toBeGreaterThan(0.6);
  await pass(0.2);
  expect(Math.max(...way())).toBeLessThan(0.03);
});

test('the buttons to call come with the last card of the deal', async () => {
  await start();
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(GameState.Bidding);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards('22AKKQJT998766543') });
  objectMgr.Single(IUserOperationBus).MasterState(0);
  const calls = `${seats[0]}/UserOperationView/View/UserOperation/MasterOperations/View`;
  const buttons = find(calls).children.map(call => call.find('Button')!);
  await pass(0.4);
  expect(buttons.map(button => [button.shown, button.scale.x])).toEqual(Array(3).fill([true, 0]));
  await pass(0.4);
  expect(buttons.map(button => button.scale.x)).toEqual([1, 1, 1]);
});

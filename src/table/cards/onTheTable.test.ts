import { beforeEach, expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { CanvasRoot, part, prefab, type SceneNode, Sprite } from '../../engine';
import { boot, find, run, shown, tap, text } from '../../engine/drive';
import { IForeacher, IIdFilter, objectMgr } from '../../framework';
import '../../registration';
import { IRecorderButton } from '../../hall/gifts/interfaces';
import { proto } from '../../protocol';
import { LastCards } from '../../scenes/bottomCards';
import { RecorderView } from '../../scenes/cardCounter';
import { CardLooker } from '../../scenes/cardLooker';
import { RuleEffect } from '../../scenes/playEffects';
import { OutCardsView, ShowCardsView } from '../../scenes/playedCards';
import { IToastBus } from '../../toolkit';
import { IMasterView } from '../bidding/interfaces';
import { MasterView } from '../bidding/landlordMarks';
import { ICardsTypeBus, IOutCardBus, RuleType } from '../plays/interfaces';
import { TokenView } from '../seats/places';
import { IOutCardSound } from '../sounds/interfaces';
import {
  ICardLookerBus,
  ICardsBus,
  ICardsViewBus,
  ILastCardAnimBus,
  ILastCardBus,
  IRecorderBus,
  IRecorderConvert,
  IShowCardsView,
} from './interfaces';

const seat = (id: number) => ({
  name: `Seat${id}`,
  with: [part(TokenView, { id })],
  children: [OutCardsView, ShowCardsView],
});
const views = [seat(0), seat(1), seat(2), LastCards, RecorderView, CardLooker, RuleEffect];
const scene = prefab({ children: [{ name: 'Table', with: [part(CanvasRoot)], children: views }] });

/** The pictures of the cards below a node: value and suit. */
function faces(path: string): string[] {
  return find(path).children.map(card => {
    const layout = card.find('Layout') ?? card.find('Front/Layout')!;
    const joker = layout.find('Specal')!.active;
    const picture = (node?: SceneNode) => node?.get(Sprite)?.picture?.path.split('/').at(-1);
    const value =
      card.find('num') ?? card.find('Front/num') ?? layout.find(joker ? 'Specal/num' : 'Normal/num');
    const [suit] = layout.find(joker ? 'Specal' : 'Normal')!.children.slice(-1);
    return `${picture(value)} ${picture(suit)}`;
  });
}

beforeEach(async () => {
  await boot({ table: scene }, 'table');
  await run(0.05);
});

test('a play lies in groups, with its pictures, and takes away that of the next seat', async () => {
  const sound = vi.spyOn(objectMgr.Single(IOutCardSound), 'Play');
  const plays = objectMgr.Single(IOutCardBus);
  plays.MuteProcess({ id: 2, cards: cards('sb') });
  await run(0.1);
  expect(faces('Table/Seat2/OutCardsView/Cards')).toEqual(['JOKER黑色 大王', 'JOKER红色 小王']);

  for (const mark of objectMgr.GetNewedObjects(IMasterView)) mark.active = mark.id === 1;
  const play = { id: 1, cards: cards('4♥K♦T♣4♠4♦K♣') };
  plays.Process(play);
  await run(0.1);
  expect(faces('Table/Seat1/OutCardsView/Cards')).toEqual([
    '4黑色 黑',
    '4红色 红',
    '4红色 方',
    'K黑色 梅',
    'K红色 方',
    '10黑色 梅',
  ]);
  expect(faces('Table/Seat2/OutCardsView/Cards')).toEqual([]);
  expect(sound).toHaveBeenCalledWith({ id: 1, cards: cards('4♠4♥4♦K♣K♦T♣') });
  const marked = find('Table/Seat1/OutCardsView/Cards').children.map(card => card.get(MasterView)?.active);
  expect(marked).toEqual([false, false, false, false, false, true]);

  objectMgr.Single(ICardsBus).ClearLast();
  expect(faces('Table/Seat1/OutCardsView/Cards')).toHaveLength(6);
  plays.Clear();
  expect(faces('Table/Seat1/OutCardsView/Cards')).toEqual([]);
});

test('the hand that a seat still held stays while the others are cleared', async () => {
  const held = { id: 1, cards: cards('3♦K♠3♠') };
  objectMgr.Single(IForeacher).Model(IShowCardsView, IIdFilter, ICardsViewBus, held);
  objectMgr.Single(ICardsBus).ClearLast();
  objectMgr.Single(IOutCardBus).Clear();
  await run(0.1);
  expect(faces('Table/Seat1/ShowCardsView/Cards')).toEqual(['3红色 方', 'K黑色 黑', '3黑色 黑']);
});

const list = 'Table/LastCards/View/List';
const bottom = () => ({
  large: find(`${list}/Cards`).children.map(card => (card.find('Anim')!.angleY === 0 ? 'down' : 'up')),
  strip: faces(`${list}/Strip`),
  peek: shown('Table/LastCards/View/Peek/spine'),
});
const strip = ['JOKER红色 小王', 'A黑色 黑', 'A红色 方'];

test('bottom cards turn when the landlord is known, and shrink to the strip', async () => {
  const anim = objectMgr.Single(ILastCardAnimBus);
  anim.Clear();
  objectMgr.Single(ILastCardBus).Process({ id: 3 });
  expect(bottom()).toEqual({ large: ['down', 'down', 'down'], strip: [], peek: false });

  objectMgr.Single(ILastCardBus).UpdateLastCard({ id: 3, cards: cards('A♦sA♠') });
  anim.Play();
  expect(anim.isShowed()).toBe(true);
  await run(0.65);
  expect(bottom()).toEqual({ large: ['up', 'up', 'up'], strip: [], peek: false });
  await run(0.85);
  expect(bottom()).toEqual({ large: [], strip, peek: false });

  objectMgr.Single(ICardsBus).Clear();
  expect(bottom().strip).toEqual(strip);
  objectMgr.Single(ICardsBus).ClearLast();
  expect(bottom().strip).toEqual([]);
});

test('bottom cards that the player may see early are turned once', async () => {
  const anim = objectMgr.Single(ILastCardAnimBus);
  anim.Clear();
  objectMgr.Single(ILastCardBus).Process({ id: 3, cards: cards('A♦sA♠') });
  await run(0.65);
  expect(bottom()).toEqual({ large: ['up', 'up', 'up'], strip: [], peek: true });
  anim.Play();
  expect(bottom().peek).toBe(false);
  await run(1.5);
  expect(bottom()).toEqual({ large: [], strip, peek: false });
});

test('who comes back to a round finds the strip', async () => {
  objectMgr.Single(ILastCardAnimBus).Clear();
  objectMgr.Single(ILastCardBus).UpdateLastCard({ id: 3, cards: cards('A♦sA♠') });
  objectMgr.Single(ILastCardAnimBus).PlayEnd();
  await run(0.05);
  expect(bottom()).toEqual({ large: [], strip, peek: false });
  expect(objectMgr.Single(ILastCardAnimBus).isShowed()).toBe(false);
});

test('an effect plays once; a pass ends it', async () => {
  const effects = () =>
    find('Table/RuleEffect').children.map(seat =>
      seat.children.filter(node => node.active).map(node => node.name),
    );
  const play = (id: number, state: RuleType) => objectMgr.Single(ICardsTypeBus).Process({ id, state });
  expect(effects()).toEqual([[], [], []]);
  play(0, RuleType.Bomb);
  play(2, RuleType.PlantOne);
  await run(0.5);
  expect(effects()).toEqual([['Bomb'], [], ['Plant']]);
  play(0, RuleType.None);
  expect(effects()).toEqual([[], [], ['Plant']]);
  await run(1);
  expect(effects()).toEqual([[], [], []]);
});

test('the card counter shows what the server tells, to players who own one', async () => {
  const counter = objectMgr.Single(IRecorderBus);
  const owned = objectMgr.Single(IRecorderButton);
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show').mockReturnValue();
  const panel = () => shown('Table/RecorderView/Panel');
  const cell = (point: number) => {
    const label = find(`Table/RecorderView/Panel/Cells/${point}`).children.find(node => node.active)!;
    return `${text(label)} ${label.name}`;
  };
  const tell = (point: number[], count: number[]) =>
    counter.Process(
      objectMgr.Single(IRecorderConvert).toModel(Object.assign(new proto.LeftCard(), { point, count })),
    );

  tell([3, 15, 17], [4, 2, 0]);
  tell([15], [0]);
  counter.Process(undefined);
  expect([cell(3), cell(15), cell(17)]).toEqual(['4 red', '0 grey', '0 grey']);

  owned.count = 3;
  tap('Table/RecorderView/Btn');
  expect([panel(), toast.mock.calls.length]).toEqual([false, 0]);
  counter.open();
  counter.openRecorderView(true);
  expect(panel()).toBe(true);
  tap('Table/RecorderView/Btn');
  expect(panel()).toBe(false);
  tap('Table/RecorderView/Btn');
  expect(panel()).toBe(true);

  owned.count = 0;
  tap('Table/RecorderView/Btn');
  expect(panel()).toBe(false);
  expect(toast).toHaveBeenCalledWith('您当前没有记牌器，可在结算或大厅页面点击领取');
  counter.openRecorderView(true);
  expect(panel()).toBe(false);
  owned.count = undefined;
  counter.openRecorderView(true);
  expect(panel()).toBe(true);

  objectMgr.Single(ICardLookerBus).Process(12);
  expect(text('Table/CardLooker/Count/countTxt')).toBe('12');
});

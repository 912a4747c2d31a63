/*
 * Boots a small scene with one seat and the player's hand, then checks dealing, row layout, the
 * landlord's bottom cards and selection by touch. Hands go in through `ICardsBus`; touches arrive
 * as simulated pointers or as direct calls to `IDragSelectTri`. Results are read from the scene
 * nodes, the card views and the shared selection model. A card's id is its position in the hand as
 * last shown. The singletons outlive a test, so the round state is reset and the scene booted
 * again before each one.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { cards, faces } from '../../../tests/cards';
import { CanvasRoot, display, type Point, part, prefab, type SceneNode } from '../../engine';
import { boot, drag, find, point, run } from '../../engine/drive';
import { pointer } from '../../engine/touch';
import { objectMgr } from '../../framework';
import '../../registration';
import { PlayerCardsViewDrag_Sorted } from '../../scenes/ownHand';
import { AnimView } from '../../toolkit';
import { IMasterModel } from '../bidding/interfaces';
import { GameState } from '../round/interfaces';
import { resetRoundState } from '../round/roundState';
import { TokenView } from '../seats/places';
import { IGameSound } from '../sounds/interfaces';
import { ISystemOpState } from '../turns/interfaces';
import { CardView } from './cardFace';
import {
  ICardSelectBus,
  ICardSelectTri,
  ICardsBus,
  ICardsSelectModel,
  ICardsSelectView,
  IDragSelectTri,
  ILastCardAnimBus,
  ILastCardsModel,
  IMasterCardsBus,
  IOwnCardsViewAnimBus,
} from './interfaces';

const seat = { name: 'Seat', fill: true, with: [part(TokenView)], children: [PlayerCardsViewDrag_Sorted] };
const table = prefab({ children: [{ name: 'Table', with: [part(CanvasRoot)], children: [seat] }] });
const path = 'Table/Seat/PlayerCardsViewDrag_Sorted';

/**
 * Fetched once but read after every `resetRoundState`, so the tests rely on the reset leaving this
 * same object in use.
 */
const model = objectMgr.Single(ICardsSelectModel);
const selection = objectMgr.Single(ICardSelectBus);
const sound = vi.spyOn(objectMgr.Single(IGameSound), 'Play');
/**
 * Moves the faked timeouts along with the frames, so that code waiting on `setTimeout` keeps step
 * with code that runs per frame.
 */
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

const { Bidding, Playing } = GameState;

function showHand(text: string, state = Playing): void {
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(state);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards(text) });
}

const row = (name: string) => find(`${path}/Rows/${name}`).children;
const id = (card: SceneNode) => card.get(CardView)!.id;
const rows = () => [row('Row0').map(id), row('Row1').map(id)];
/**
 * The end is excluded: `ids(8, 17)` gives the nine ids 8 to 16.
 */
const ids = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => from + i);
const card = (wanted: number) => [...row('Row0'), ...row('Row1')].find(node => id(node) === wanted)!;
/** A point near the upper left corner of a card. Other cards never cover this corner. */
const corner = (wanted: number) => point(card(wanted), { x: -60, y: 100 });
/** Where a card currently appears on the screen. It may still be moving to its place. */
const seen = (wanted: number) => card(wanted).find('Up/Soft')!.worldPosition;
const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);

function marked(mark: 'isSelected' | 'isApplyed'): number[] {
  const { array } = objectMgr.Single(ICardsSelectView);
  return array.flatMap(view => (view[mark] ? [view.id] : [])).sort((a, b) => a - b);
}

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  resetRoundState();
  await boot({ table }, 'table');
  await pass(0.05);
  sound.mockClear();
});

test('a hand is dealt card by card, and a new deal replaces an unfinished deal', async () => {
  const dealt = vi.spyOn(find(path).get(AnimView)!, 'Play');
  showHand('22AKKQJT998766543', Bidding);
  await pass(0.1);
  expect(row('Row0').length).toBeGreaterThan(2);
  expect(row('Row0').length).toBeLessThan(6);
  showHand('bs2AAKQQJT9876543', Bidding);
  expect(rows()).toEqual([[], []]);
  await pass(1 / 60);
  const { width, height } = display.visible;
  expect(distance(seen(0), { x: width / 2, y: height / 2 })).toBeLessThan(
    distance(seen(0), card(0).worldPosition),
  );
  // The interrupted deal must not trigger the animation that follows a complete one, so the count
  // after the second deal is one.
  expect(dealt).not.toHaveBeenCalled();
  await pass(1);
  // For 17 cards the divider is floor(17 / 2) + 1 = 9, so the lower row gets 17 - 9 + 1 = 9 cards
  // and the upper row the other 8.
  expect(rows()).toEqual([ids(0, 8), ids(8, 17)]);
  expect(dealt).toHaveBeenCalledTimes(1);
  expect(distance(seen(0), card(0).worldPosition)).toBe(0);

  const [first, last] = [row('Row0')[0]!, row('Row1').at(-1)!];
  const arc = (degrees: number) => (degrees * Math.PI) / 180;
  // A card's rotation is its angle on the arc minus that of the arc's top. The first card sits at
  // 102.4 degrees and is rotated by 14.4, which puts the top of the upper arc at 88.
  expect([first.angle, last.angle]).toEqual([expect.closeTo(14.4), expect.closeTo(-12.6)]);
  expect(first.position).toEqual({
    x: expect.closeTo(1325 * Math.cos(arc(102.4))),
    y: expect.closeTo(1325 * Math.sin(arc(102.4))),
  });
});

// The lower row takes 10 cards if a full hand counts as 20, and 9 if it counts as 17. So 17 cards
// leave 17 - 10 = 7 above for the landlord, but 17 - 9 = 8 for a farmer. A hand no larger than the
// lower row goes entirely into the upper one.
test.each([
  { held: 20, landlord: -1, state: Playing, upper: 10 }, // after rejoining, `IMasterModel` is not set yet
  { held: 20, landlord: 0, state: Playing, upper: 10 },
  { held: 17, landlord: 0, state: Bidding, upper: 8 }, // the player was the landlord of the previous round
  { held: 17, landlord: 0, state: Playing, upper: 7 },
  { held: 17, landlord: 1, state: Playing, upper: 8 },
  { held: 10, landlord: 1, state: Playing, upper: 1 },
  { held: 10, landlord: 0, state: Playing, upper: 10 },
  { held: 9, landlord: 1, state: Playing, upper: 9 },
  { held: 0, landlord: 1, state: Playing, upper: 0 },
])(
  'a hand of $held cards has $upper cards in the upper row (game state $state, landlord at seat $landlord)',
  async test => {
    // Must precede `showHand`: the split is stored when the hand is shown, and changing the
    // landlord does not recompute it.
    objectMgr.Single(IMasterModel).id = test.landlord;
    // With 17 cards, the cut at 8 falls among the aces at 6 to 9, so equal ranks do get parted.
    showHand('bs2222AAAAKKKKQQQQJJ'.slice(0, test.held), test.state);
    await pass(1);
    expect(rows()).toEqual([ids(0, test.upper), ids(test.upper, test.held)]);
  },
);

test("the bottom cards join the landlord's hand", async () => {
  showHand('22AAKKQQJJ9987654');
  // Leaves a card selected, so that the check below can show that joining cards clears the
  // selection.
  objectMgr.Single(ICardSelectTri).Do(3);
  objectMgr.Single(ILastCardsModel).models = cards('bT3');
  await pass(0.2);
  const jack = seen(8);
  const bus = objectMgr.Single(IMasterCardsBus);
  bus.Process({ id: 1 });
  expect(model.ownCards).toHaveLength(17);

  objectMgr.Single(IMasterModel).id = 0;
  bus.Process({ id: 0 });
  await pass(1 / 60);
  expect(rows()).toEqual([ids(0, 10), ids(10, 20)]);
  // In the merged hand the joker comes first, the ten follows the jacks and the three is last: ids
  // 0, 11 and 19. Only these start out raised.
  expect(ids(0, 20).filter(id => card(id).find('Up/Soft/In')!.position.y > 0)).toEqual([0, 11, 19]);
  expect(model.selectedCardIds).toEqual([]);
  // The jack that had id 8 now has id 9, because one card joined ahead of it. It has to glide from
  // its old place, not jump.
  expect(distance(seen(9), jack)).toBeLessThan(distance(seen(9), card(9).worldPosition));
  await pass(2);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: model.ownCards });
  await pass(1 / 60);
  expect(ids(0, 20).filter(id => card(id).find('Up/Soft/In')!.position.y > 0)).toEqual([]);
});

test("bottom cards turn over in the landlord's hand, unless the landlord has already seen them", async () => {
  const table = objectMgr.Single(ILastCardAnimBus);
  const faceDown = () => ids(0, 20).filter(id => card(id).find('Up/Soft/In/Back')!.angleY > -90);
  const join = () => {
    showHand('22AAKKQQJJ9987654');
    objectMgr.Single(ILastCardsModel).models = cards('bT3');
    table.Play();
    objectMgr.Single(IMasterCardsBus).Process({ id: 0 });
  };
  table.Clear();
  join();
  expect(faceDown()).toEqual([0, 11, 19]);
  await pass(0.65);
  expect(faceDown()).toEqual([]);

  // The only difference from the first half is `Show`. After it the cards join face up at once,
  // although `join` still calls `Play`.
  table.Clear();
  table.Show();
  join();
  expect(faceDown()).toEqual([]);
});

test('touched cards are highlighted, and rise when the finger is lifted', async () => {
  showHand('22AAKKQQJJ9987654');
  drag([corner(5)]);
  expect(marked('isApplyed')).toEqual([5]);
  sound.mockClear();

  const finger = objectMgr.Single(IDragSelectTri);
  finger.Start(corner(3));
  // Each step flips the range from the first touched card to the current one, starting from the
  // selection before the touch, here [5]. At card 5 the range 3 to 5 adds 3 and 4 and drops 5; at
  // card 1 the range is 1 to 3, so 5 is back.
  const path = [4, 5, 6, 7, 5, 1].map(touched => {
    finger.Run(corner(touched));
    finger.Run(corner(touched));
    return marked('isSelected');
  });
  expect(path).toEqual([
    [3, 4, 5],
    [3, 4],
    [3, 4, 6],
    [3, 4, 6, 7],
    [3, 4],
    [1, 2, 3, 5],
  ]);
  // One sound for the start and one for each of the six moves to another card. The repeated `Run`
  // on the same card adds none.
  expect(sound.mock.calls).toEqual(Array(7).fill(['selectcard']));
  finger.Run({ x: 540, y: 1000 });
  expect(marked('isApplyed')).toEqual([5]);

  const before = seen(2);
  finger.Apply();
  expect(marked('isApplyed')).toEqual(marked('isSelected'));
  await pass(1 / 60);
  expect(seen(2).y).toBeGreaterThan(before.y);
  await pass(0.5);
  // The card rises 70 along its own tilted axis, so only the cosine share of that is vertical.
  expect(seen(2).y - before.y).toBeCloseTo(70 * Math.cos((card(2).angle * Math.PI) / 180), 0);

  drag([{ x: 540, y: 1000 }]);
  expect([marked('isSelected'), marked('isApplyed')]).toEqual([[], []]);
  await pass(0.5);
  expect(seen(2).y).toBeCloseTo(before.y, 0);
});

describe('with two thumbs', () => {
  const [left, right, felt] = [1, 2, { x: 540, y: 1000 }];
  const touch = (finger: number, ...path: Point[]) => {
    pointer.down(path[0]!, finger);
    for (const point of path.slice(1)) pointer.move(point, finger);
  };
  // Lifts over the table, not over a card, so the result has to come from the cards touched
  // earlier.
  const lift = (finger: number) => pointer.up(felt, finger);
  beforeEach(() => showHand('22AAKKQQJJ9987654'));

  test('each thumb selects the cards that it touches', () => {
    touch(left, corner(5));
    touch(right, corner(12));
    lift(left);
    // Lifting one thumb applies the selection of both, even though the right one is still down.
    expect(marked('isApplyed')).toEqual([5, 12]);
    touch(left, corner(7));
    lift(right);
    lift(left);
    expect(marked('isApplyed')).toEqual([5, 7, 12]);
    drag([corner(7)]);
    expect(marked('isApplyed')).toEqual([5, 12]);
  });

  test('a straight can be selected from both ends', () => {
    touch(left, corner(12), corner(13));
    touch(right, corner(16), corner(15));
    lift(left);
    expect(marked('isSelected')).toEqual([12, 13, 15, 16]);
    pointer.move(corner(14), right);
    lift(right);
    expect(marked('isApplyed')).toEqual([12, 13, 14, 15, 16]);
  });

  test('a thumb that rests on the table does not interfere with the other one', () => {
    touch(left, felt);
    drag([corner(12)]);
    touch(right, corner(13));
    // A lone tap on the table clears the selection. While the right thumb holds a card, lifting or
    // tapping the left one must not do so.
    lift(left);
    touch(left, felt);
    lift(left);
    pointer.move(corner(16), right);
    lift(right);
    expect(marked('isApplyed')).toEqual([12, 13, 14, 15, 16]);
  });
});

test('a raised card can be touched where the player sees it', () => {
  showHand('22AAKKQQJJ9987654');
  const risen = (wanted: number) => point(card(wanted), { x: -60, y: 200 });
  // No frame passes between the taps, so the touch area has to move up as soon as a card is
  // applied, ahead of the visible rise. The last two taps hit the raised cards 5 and 12 and
  // deselect them, leaving 6.
  for (const at of [corner(5), corner(6), corner(12), risen(5), risen(12)]) drag([at]);
  expect(marked('isApplyed')).toEqual([6]);
});

// A drag over several cards keeps only a playable part of them: 9 and 76543 shrink to the
// straight, K and 9 to the single 9. A touch on one card just adds it, so KK plus 8 stays as it
// is, whereas dragging over 99 drops the earlier KK.
test.each([
  { hand: 'KK976543', touched: [2, 7], best: '76543' },
  { hand: 'KK976543', touched: [1, 2], best: '9' },
  { hand: 'KK976543', touched: [4, 4], best: '6' },
  { hand: 'bs222', touched: [0, 1], best: 'bs' },
  { hand: 'K54333', touched: [5, 1], best: '4333' },
  { hand: 'KK99876', before: [0, 1], touched: [4, 4], best: 'KK8' },
  { hand: 'KK99876', before: [1, 0], touched: [3, 2], best: '99' },
])(
  'dragging over the cards at positions $touched of the hand $hand selects $best',
  ({ hand, before = [], touched, best }) => {
    showHand(hand);
    model.selectedCardIds = before;
    drag(touched.map(corner));
    expect(faces(selection.takeSelectCards().cards)).toBe(best);
  },
);

test('cards that have been played can no longer be selected', () => {
  showHand('22AAKKQQJJ9987654');
  const play = cards('22AAKK').slice(2);
  // Another seat's play must leave this hand untouched, even if the cards match.
  selection.ClearSelectedCards({ id: 1, cards: play });
  expect(selection.takeHandCards()).toHaveLength(17);
  selection.ClearSelectedCards({ id: 0, cards: play });
  // Ids are not renumbered: 2 to 5 are gone and the rest keep theirs. The lower row stays at 9
  // cards, so the upper row shrinks to 4.
  expect(rows()).toEqual([[0, 1, 6, 7], ids(8, 17)]);
  expect(selection.takeHandCards()).toHaveLength(13);
  selection.LoadSelectIndex(cards('22A'));
  // The ace has been played, so it matches nothing in the hand and is skipped.
  expect(model.selectedCardIds).toEqual([0, 1]);
  selection.ClearView();
  drag([corner(1), corner(6)]);
  expect(model.selectedCardIds).toEqual([6]);
});

test('a new hand cancels the current touch, and touches have no effect during autoplay', () => {
  const finger = objectMgr.Single(IDragSelectTri);
  showHand('22AAKKQQJJ9987654');
  finger.Start(corner(0));
  showHand('AAKKQQJJ9987654');
  finger.Run(corner(4));
  finger.Apply();
  expect(model.selectedCardIds).toEqual([]);

  finger.Start(corner(4));
  selection.ClearSelectedCards({ id: 0, cards: cards('AAK').slice(2) });
  finger.Run(corner(1));
  // Card 2 has left the hand, so the range from 4 to 1 skips it. The touch itself goes on.
  expect(model.selectedCardIds).toEqual([1, 3, 4]);
  selection.ClearSelectedCards({ id: 0, cards: cards('AAKKQ').slice(4) });
  finger.Run(corner(3));
  // This time the card where the touch began was removed, which ends the touch.
  expect(model.selectedCardIds).toEqual([]);
  drag([corner(3)]);
  pointer.down(corner(5));
  objectMgr.Single(ISystemOpState).isTrust = true;
  pointer.up(corner(5));
  drag([corner(6)]);
  // Card 5 was touched before autoplay began and stays selected; the tap on 6 came during autoplay
  // and is ignored.
  expect(model.selectedCardIds).toEqual([3, 5]);
  objectMgr.Single(ISystemOpState).isTrust = false;
  drag([{ x: 540, y: 1000 }]);
  expect(model.selectedCardIds).toEqual([]);
});

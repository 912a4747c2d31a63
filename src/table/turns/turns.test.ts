/*
 * Runs the complete table scene and checks turns, bidding, autoplay, the clock, card counts and
 * the effects at the end of a round. Tests send messages to the buses, then read nodes below the
 * seat paths or the calls recorded by mocks that stand in for the network and the sounds. The
 * singletons outlast a test, so the setup clears the state that would leak, boots a new scene and
 * forgets the calls made while booting. Timeouts and intervals are faked, so time moves only when
 * a test moves it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Button, CanvasRoot, part, prefab, SceneNode } from '../../engine';
import { boot, find, run, shown, tap, text } from '../../engine/drive';
import { NetMgr, objectMgr, TypeHelper } from '../../framework';
import '../../registration';
import { Game } from '../../scenes/table';
import { IStateViewBus } from '../../toolkit';
import { IMasterBus, IMasterModel, IMasterOperationViewBus, IMasterView } from '../bidding/interfaces';
import { MasterBunder } from '../bidding/landlord';
import {
  type ICardModel,
  ICardSelectTri,
  ICardsBus,
  ICardsSelectModel,
  ILastCardAnimBus,
  IOwnCardsViewAnimBus,
} from '../cards/interfaces';
import { ICallScoreReq, IDiscardReq, ITrustReq } from '../messages/interfaces';
import { IAutoCardTipModel, ICardTipBus, IOutCardCountBus, ITargetCardsModel } from '../plays/interfaces';
import { ISpecalCardCountAnimBus } from '../round/interfaces';
import {
  ICardCountAnimViewBus,
  ICardCountBus,
  IOwnTokenBus,
  IPlayersModel,
  IReachTipBus,
  ITokenViewBus,
  Place,
} from '../seats/interfaces';
import { TokenView } from '../seats/places';
import { ICardCountSound, IGameSound, IPassSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  ISystemOpBus,
  ISystemOperationView,
  ISystemOpState,
  IUserOperationBus,
  IUserOperationTipBus,
  TurnButtons,
  UserOperationType,
  WhoPlays,
} from './interfaces';

const table = prefab({ children: [{ name: 'Canvas', with: [part(CanvasRoot)], children: [Game] }] });
const at = 'Canvas/Game/Table';
/**
 * The index in this list is the seat id, and seat 0 is the own seat. Tests rely on this when they
 * compare a list of results by position.
 */
const seats = [`${at}/SelfTokenView`, `${at}/TokenView1`, `${at}/TokenView2`];
const panel = `${seats[0]}/UserOperationView/View`;

const Send = vi.fn();
// The net has Send as its only member, so what the game sends ends in this mock.
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send } as never);
const sounds = vi.spyOn(objectMgr.Single(IGameSound), 'Play').mockReturnValue();
const counted = vi.spyOn(objectMgr.Single(ICardCountSound), 'Play').mockReturnValue();
vi.spyOn(objectMgr.Single(IPassSound), 'Play').mockReturnValue();
new MasterBunder().Bind();

/**
 * Advances the engine and the fake timers together. Animations and update need the engine to run,
 * while the clock ticks on timers; calling vi.advanceTimersByTime directly moves only the timers.
 */
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));
/** The children of a node that show. */
const showing = (path: string) => find(path).children.flatMap(node => (node.shown ? [node.name] : []));
/**
 * Colors repeat from 0 to 3 by position, so cards(9, 5, 4) gets the colors 0, 1 and 2.
 */
const cards = (...nums: number[]): ICardModel[] => nums.map((num, i) => ({ num, color: i % 4 }));
const user = objectMgr.Single(IUserOperationBus);
const state = objectMgr.Single(ISystemOpState);

function hold(...nums: number[]): void {
  objectMgr.Single(IOwnCardsViewAnimBus).setGameState(1);
  objectMgr.Single(ICardsBus).Process({ id: 0, cards: cards(...nums) });
  // Comes after the deal, because whether a turn offers a play or only a pass depends on the hints
  // for the current hand.
  objectMgr.Single(ICardTipBus).Clear();
}

beforeEach(async () => {
  // Only these four functions are faked. Other sources of time, such as Date, stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  objectMgr.Single(ITargetCardsModel).Clear();
  state.Clear();
  await boot({ table }, 'table');
  await pass(0.05);
  // Comes last so that calls made during the boot are not counted. It clears the recorded calls
  // but keeps the mocked return values, so GetNet still returns the fake net.
  vi.clearAllMocks();
});

test('a node belongs to the nearest seat: its own, one above it, else one below', () => {
  const bus = objectMgr.Single(ITokenViewBus);
  const [top, middle, low] = ['top', 'middle', 'low'].map(name => new SceneNode(name));
  top.addChild(middle);
  middle.addChild(low);
  // With no seat on the node, above it or below it, the lookup throws and names the node.
  expect(() => bus.getToken(middle)).toThrow(/'TokenView' component .* game object = middle$/);
  low.add(TokenView).id = 2;
  expect(bus.getToken(top)).toBe(2);
  // The middle node now has seat 1 above it and seat 2 below it. The one above wins, while the low
  // node keeps its own seat.
  top.add(TokenView).id = 1;
  expect([top, middle, low].map(node => bus.getToken(node))).toEqual([1, 1, 2]);
  const isOwn = (id?: number) => objectMgr.Single(IOwnTokenBus).Test({ id });
  // An undefined id, a negative id and ids beyond the last seat must not count as the own seat.
  expect([0, 1, 2, 3, 4, -1, undefined].filter(isOwn)).toEqual([0]);
});

test('the buttons follow the turns of the own seat', async () => {
  const tips = objectMgr.Single(ICardTipBus);
  const auto = vi.spyOn(tips, 'AutoRun');
  hold(9, 5, 4);
  // Returns the names of the button groups that show directly after the action.
  const turn = (act: () => void) => {
    act();
    return showing(`${panel}/UserOperation`);
  };
  expect(turn(() => user.MasterState(0))).toEqual(['MasterOperations']);
  // A turn of another seat reaches the bus too, and hides the buttons of the own seat.
  expect(turn(() => user.MasterState(1))).toEqual([]);
  expect(turn(() => user.OutCardState(0))).toEqual(['Outcard']);
  expect(auto).toHaveBeenCalledTimes(1);
  expect(turn(() => user.Process({ id: Place.Nobody, state: TurnButtons.None }))).toEqual([]);

  // The 12 beats the 9, the 5 and the 4, so the turn offers only a pass. AutoRun is skipped, which
  // is why its count does not rise.
  objectMgr.Single(ITargetCardsModel).setCards({ id: 2, cards: cards(12) });
  tips.Clear();
  expect(turn(() => user.OutCardState(0))).toEqual(['Justpass']);
  expect(auto).toHaveBeenCalledTimes(1);
  await pass(0.05);
  tap(`${panel}/UserOperation/Justpass/pass`);
  expect(Send).toHaveBeenCalledWith(IDiscardReq, { cardType: 0, cards: [] });
});

test('a play can be sent while it beats the table, a pass while there is something to beat', async () => {
  const outcard = `${panel}/UserOperation/Outcard`;
  const usable = () =>
    ['pass', 'outcardBtn'].map(name => find(`${outcard}/${name}`).get(Button)?.interactable);
  hold(9, 5, 4);
  user.OutCardState(0);
  await pass(0.05);
  // The player leads with nothing selected: there is no play to beat and no card to send. The tap
  // on the disabled pass button must therefore send nothing.
  expect(usable()).toEqual([false, false]);
  tap(`${outcard}/pass`);
  expect(Send).not.toHaveBeenCalled();

  objectMgr.Single(ITargetCardsModel).setCards({ id: 1, cards: cards(7) });
  // Id 1 is the second card of the hand, the 5, which loses to the 7. Id 0 is the 9, which wins.
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [1];
  objectMgr.Single(ICardSelectTri).Apply();
  // The pass button follows the target cards in update, so it needs time to run.
  await pass(0.05);
  expect(usable()).toEqual([true, false]);
  objectMgr.Single(ICardsSelectModel).selectedCardIds = [0];
  objectMgr.Single(ICardSelectTri).Apply();
  expect(usable()).toEqual([true, true]);
  tap(`${outcard}/outcardBtn`);
  tap(`${outcard}/pass`);
  expect(Send.mock.calls).toEqual([
    [IDiscardReq, { cardType: 14, cards: [{ num: 9, color: 0 }] }],
    [IDiscardReq, { cardType: 0, cards: [] }],
  ]);

  objectMgr.Single(ICardsSelectModel).selectedCardIds = [];
  // Another seat's turn hides the buttons, so the own turn that follows shows them anew and makes
  // the play button check the empty selection.
  user.OutCardState(1);
  user.OutCardState(0);
  expect(usable()[1]).toBe(false);
});

test('a hint that comes by itself can be played, also when the player has been given his cards back', async () => {
  const play = () => find(`${panel}/UserOperation/Outcard/outcardBtn`).get(Button)?.interactable;
  // Changes only the panels. The isTrust flag stays false because ISystemOpBus is not involved.
  const system = (who: WhoPlays) =>
    objectMgr.Single(IStateViewBus).SetState(ISystemOperationView, { state: who });
  hold(9, 5, 4);
  objectMgr.Single(ITargetCardsModel).setCards({ id: 1, cards: cards(7) });
  // Set before the turn starts, because AutoRun is called at that moment. It then selects a card
  // that beats the 7, and the play button is usable without a tap.
  objectMgr.Single(IAutoCardTipModel).isAuto = true;
  user.OutCardState(0);
  expect(play()).toBe(true);
  system(WhoPlays.Client);
  await pass(0.05);
  expect(showing(panel)).toEqual(['SystemOperation']);
  system(WhoPlays.Player);
  await pass(0.05);
  expect([showing(panel).length, play()]).toEqual([2, true]);
  // The model is a singleton that later tests share, so the setting is switched off again.
  objectMgr.Single(IAutoCardTipModel).isAuto = false;
});

test('a call must raise the bid', async () => {
  const buttons = ['', '-001', '-002'].map(
    end => `${panel}/UserOperation/MasterOperations/View/MasterOperation${end}/Button`,
  );
  user.MasterState(0);
  await pass(0.05);
  // One row for each highest bid from 0 to 3. The buttons call 0, 1 and 2: the call of 0 stays
  // open, and the others need a higher score than the bid. At a bid of 1, for example, only 0 and
  // 2 are open.
  const open = [0, 1, 2, 3].map(value => {
    objectMgr.Single(IMasterOperationViewBus).Process({ score: { value } });
    return buttons.map(button => find(button).get(Button)?.interactable);
  });
  expect(open).toEqual([
    [true, true, true],
    [true, false, true],
    [true, false, false],
    [true, false, false],
  ]);
  // The last round of the loop left the bid at 3, so only the first of these taps sends a call.
  // After the bid is set to 1, the third button sends 2.
  for (const button of buttons) tap(button);
  objectMgr.Single(IMasterOperationViewBus).Process({ score: { value: 1 } });
  tap(buttons[2]);
  expect(Send.mock.calls).toEqual([
    [ICallScoreReq, { score: 0 }],
    [ICallScoreReq, { score: 2 }],
  ]);
  // Sending a call does not hide the buttons.
  expect(shown(buttons[0])).toBe(true);
});

test('while the server plays, the player can only ask to play himself', async () => {
  const system = objectMgr.Single(ISystemOpBus);
  const panels = () => showing(`${panel}/SystemOperation`);
  user.MasterState(0);
  system.UserOp();
  expect([panels(), state.canOperated()]).toEqual([['UserOp'], true]);
  // A message about seat 1 changes neither the panel nor the player's right to act.
  system.Process({ id: 1, state: WhoPlays.Server });
  expect([panels(), state.canOperated()]).toEqual([['UserOp'], true]);
  system.Process({ id: 0, state: WhoPlays.Server });
  expect([panels(), state.canOperated()]).toEqual([['CancelAuto'], false]);
  await pass(0.05);
  // The call buttons were offered before the server took over, but a tap on one must now fail.
  expect(() => tap(`${panel}/UserOperation/MasterOperations/View/MasterOperation/Button`)).toThrow();
  tap(`${panel}/SystemOperation/CancelAuto/cancel`);
  expect(Send.mock.calls).toEqual([[ITrustReq]]);
  // Clear must end the server's control without touching this flag, so canOperated is still false
  // afterwards.
  state.isAutoOut = true;
  system.Clear();
  expect([panels(), state.isTrust, state.canOperated()]).toEqual([[], false, false]);
  expect(showing(`${panel}/UserOperation`)).toEqual([]);
});

test('the landlord is told in order; a round that was running shows him at once', async () => {
  const bottom = objectMgr.Single(ILastCardAnimBus);
  const [play, end] = [vi.spyOn(bottom, 'Play'), vi.spyOn(bottom, 'PlayEnd')];
  // Lists the seat ids of the landlord marks that are active. An id may occur more than once, so
  // the expectations compare sets.
  const marks = () => objectMgr.GetNewedObjects(IMasterView).flatMap(view => (view.active ? [view.id] : []));
  const figure = find(`${at}/MasterAnim/Figure`);
  const bus = objectMgr.Single(IMasterBus);
  // For a new landlord, the bottom cards play their animation and the figure appears, but no seat
  // is marked yet.
  bus.Process({ token: { id: 1 } });
  expect([play.mock.calls.length, end.mock.calls.length]).toEqual([1, 0]);
  expect(objectMgr.Single(IMasterModel).id).toBe(1);
  expect(showing(`${seats[1]}/UserOperationTipView`)).toEqual(['Master']);
  expect([figure.shown, marks()]).toEqual([true, []]);
  // After 1.4 seconds the figure has reached the badge of seat 1, and the mark is still off. It
  // comes on in the next 0.2 seconds, when the figure disappears, so the two steps keep their
  // order.
  await pass(1.4);
  const badge = find(`${seats[1]}/PlayerView/Master`).worldPosition;
  expect([figure.worldPosition.x, figure.worldPosition.y]).toEqual([
    expect.closeTo(badge.x),
    expect.closeTo(badge.y),
  ]);
  expect(marks()).toEqual([]);
  await pass(0.2);
  expect(figure.shown).toBe(false);
  expect(new Set(marks())).toEqual(new Set([1]));

  // For a resumed round the bottom cards jump to their end state and the mark moves to seat 2 at
  // once, without the figure.
  bus.Process({ token: { id: 2 }, isReInGame: true });
  expect(end).toHaveBeenCalledTimes(1);
  expect(figure.shown).toBe(false);
  expect(new Set(marks())).toEqual(new Set([2]));
});

test('a seat shows what it did until it acts again', () => {
  const tips = objectMgr.Single(IUserOperationTipBus);
  const all = () => seats.map(seat => showing(`${seat}/UserOperationTipView`).join());
  tips.Process({ id: 0, state: UserOperationType.NotCallScore });
  tips.Process({ id: 1, state: UserOperationType.OneScore });
  expect(all()).toEqual(['NotCallScore', 'OneScore', '']);
  // When seat 2 acts, the old tip of seat 0 goes away while the tip of seat 1 stays.
  tips.Process({ id: 2, state: UserOperationType.NotOutCard });
  expect(all()).toEqual(['', 'OneScore', 'NotOutCard']);
  // A second tip at the same seat replaces the first, so a seat shows one tip at a time.
  tips.Process({ id: 2, state: UserOperationType.EmptyCard });
  expect(all()).toEqual(['', 'OneScore', 'EmptyCard']);
  tips.Clear();
  expect(all()).toEqual(['', '', '']);
});

test('one clock runs at the table, and rings before it stops', async () => {
  const clock = objectMgr.Single(ICountDownBus);
  const clocks = () =>
    seats.map(seat =>
      shown(`${seat}/CountDownView/View`) ? text(`${seat}/CountDownView/View/lastText`) : '',
    );
  clock.Process({ id: 0, lastTime: 15 });
  expect(clocks()).toEqual(['15', '', '']);
  // Server control hides the clock at the next tick but does not stop it. It counts 14 unseen, so
  // 13 shows when the player is back in control.
  state.isTrust = true;
  vi.advanceTimersByTime(1000);
  expect(clocks()).toEqual(['', '', '']);
  state.isTrust = false;
  vi.advanceTimersByTime(1000);
  expect(clocks()).toEqual(['13', '', '']);

  // Starting the clock at seat 1 removes it from seat 0.
  clock.Process({ id: 1, lastTime: 4 });
  expect(clocks()).toEqual(['', '4', '']);
  expect(sounds).not.toHaveBeenCalled();
  // The engine has to run here as well, because the picture is turned by an animation. The sound
  // comes when the clock reaches 3.
  await pass(1.1);
  const picture = find(`${seats[1]}/CountDownView/View/picture`);
  expect([clocks()[1], picture.angle === 0]).toEqual(['3', false]);
  expect(sounds.mock.calls).toEqual([['last3Second']]);
  vi.advanceTimersByTime(2000);
  expect(clocks()).toEqual(['', '1', '']);
  // At zero the clock hides and leaves no timer behind. Clear must do the same for a clock that is
  // still running.
  vi.advanceTimersByTime(1000);
  expect([clocks(), vi.getTimerCount()]).toEqual([['', '', ''], 0]);

  clock.Process({ id: 2, lastTime: 3 });
  clock.Clear();
  expect([clocks(), vi.getTimerCount()]).toEqual([['', '', ''], 0]);
  // The second sound belongs to the clock that started at 3 and so rang immediately. Clear itself
  // makes no sound.
  expect(sounds).toHaveBeenCalledTimes(2);
});

test('the cards left are told once, and the first time that few are left is a warning', () => {
  const bus = objectMgr.Single(ICardCountBus);
  const label = `${seats[2]}/CardCountView/View`;
  // Forgets earlier calls first, so the result holds only the sounds for this count: names from
  // the game sounds, then the spoken number.
  const left = (count: number) => {
    vi.clearAllMocks();
    bus.Process([{ id: 2, count }]);
    return [...sounds.mock.calls.flat(), ...counted.mock.calls.flat()];
  };
  expect(shown(label)).toBe(false);
  bus.Show(true);
  // The repeated 17 is silent. The warning comes at 3, the first count that is low enough, and is
  // not repeated at 1 or 0.
  expect([17, 17, 5, 3, 1, 0].map(left)).toEqual([[17], [], [5], ['warn', 3], [1], [0]]);
  expect([shown(label), text(`${label}/countTxt`)]).toEqual([true, '0']);
  expect([4, 2].map(left)).toEqual([[4], [2]]);
  // A rise to 4 did not bring the warning back, so 2 gave none. Clearing the view bus does, and
  // the same counts now warn at 2.
  TypeHelper.TryClear(objectMgr.Single(ICardCountAnimViewBus));
  expect([4, 2].map(left)).toEqual([[4], ['warn', 2]]);
});

test.each([
  { landlord: 1, counts: [17, 0, 17], plays: 5, effect: 'Spring' },
  { landlord: 1, counts: [17, 0, 16], plays: 5, effect: '' },
  { landlord: 1, counts: [0, 15, 17], plays: 1, effect: 'ReverseSpring' },
  { landlord: 1, counts: [0, 12, 17], plays: 2, effect: '' },
  { landlord: 1, counts: [3, 12, 17], plays: 1, effect: '' },
  { landlord: -1, counts: [17, 0, 17], plays: 0, effect: '' },
])(
  'landlord $landlord after $plays plays, $counts cards left: "$effect"',
  ({ landlord, counts, plays, effect }) => {
    // Spring needs a landlord with no cards while both others still hold 17; a single card played
    // by seat 2 (16 left) prevents it. ReverseSpring needs another seat with no cards and a
    // landlord who played just once. With landlord -1 there is no effect.
    objectMgr.Single(IMasterModel).id = landlord;
    objectMgr.Single(ICardCountBus).Process(counts.map((count, id) => ({ id, count })));
    const played = objectMgr.Single(IOutCardCountBus);
    // The play counter is shared by the rows of this table, so it starts from zero for each one.
    played.Clear();
    for (let i = 0; i < plays; i++) played.Inc(landlord);
    // The card counts processed above can make sounds of their own, so only calls made from here
    // on are compared.
    sounds.mockClear();
    objectMgr.Single(ISpecalCardCountAnimBus).Show();
    const effects = find(`${at}/SpecalAnim`).children.filter(node => node.find('Figure')!.shown);
    expect(effects.map(node => node.name).join()).toBe(effect);
    expect(sounds.mock.calls).toEqual(effect ? [['spring']] : []);
  },
);

test('a seat is cheered when its money has passed 300 yuan since the start', () => {
  const players = objectMgr.Single(IPlayersModel);
  const bus = objectMgr.Single(IReachTipBus);
  const start = [299.99, 300, 250];
  players.array = start.map((money, id) => ({ id, info: { money } }));
  // Must run before the amounts change, because Run judges each seat against its amount at the
  // start. Seat 0 goes from 299.99 to 300 and is cheered; seat 1 already had 300, and seat 2 stays
  // below it.
  bus.SavePlayersMoney();
  for (const [id, money] of [300, 350, 200].entries()) players.array[id].info.money = money;
  bus.Run();
  expect(seats.map(seat => shown(`${seat}/ReachTipView/Figure`))).toEqual([true, false, false]);
});

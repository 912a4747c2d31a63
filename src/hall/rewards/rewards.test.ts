/*
 * Plays through the reward windows in the booted scenes: the reward pop-up, the tips before videos
 * and the flying coins. Time moves only through `pass`, and requests go to a stub that never
 * replies. The singletons fetched below serve all tests, so a test that turns off a switch of the
 * guide turns it on again.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { buttons, settlement } from '../../../tests/places';
import { boot, find, run, shown, tap, text } from '../../engine/drive';
import { NetMgr, objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { ISdkLogin } from '../../host';
import '../../registration';
import { scenes } from '../../scenes';
import { AppUIType, FinishPopupView, IAppUI } from '../../table/round/interfaces';
import { IPopUpBus, IStateViewBus } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { TaskPopView } from '../tasks/interfaces';
import { TurnTablePop } from '../wheel/interfaces';
import { WinRepeatedlyPopView } from '../winStreak/interfaces';
import { IBeforeAdShow, IFinishCloseUseGoldAnim, IFlayGainItemAni, IGainBus, RewardType } from './interfaces';

// Only these timers are fake. `Date` stays real.
vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send: vi.fn() } as never);
/**
 * Advances the fake timers along with the engine, so that timeouts and animations keep the same
 * time.
 */
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

const reward = 'HallCanvas-used/GainPopUp/View';
const view = `${reward}/Anim/Node/GainView`;
const tasks = 'GameCanvas_used/View/PopUps/TaskPopUp/PopUpView/View';
const { RedEnvelope, Lngots, CardRemember, CardHole } = RewardType;

const popUps = objectMgr.Single(IPopUpBus);
const gains = objectMgr.Single(IGainBus);
const guide = objectMgr.Single(IGuideModel);

beforeEach(async () => {
  await boot(scenes, 'main');
  await pass(1.1); // touches count from now on
});

/**
 * Lists the displayed rewards in the order of their nodes, as x, y and text.
 */
const won = () =>
  find(`${view}/content`).children.map(item => [item.position.x, item.position.y, text(item.find('num')!)]);

// Each case gives the rewards and then the expected positions and texts. The layout depends on how
// many rewards remain after gold is taken out: cash with 100 gold leaves one in the middle, and
// gold alone opens an empty pop-up. The third case still shows its second gold entry, without a
// unit. An amount given as text keeps its form, so "1.50" does not become "1.5".
test.each([
  [
    [
      [RedEnvelope, 0.3],
      [Lngots, 100],
    ],
    [[0, -70, '0.3元']],
  ],
  [[[Lngots, 100]], []],
  [
    [
      [Lngots, 1],
      [CardHole, 2],
      [Lngots, 3],
    ],
    [
      [-150, 0, '2个'],
      [150, 0, '3'],
    ],
  ],
  [
    [
      [RedEnvelope, '1.50'],
      [CardRemember, 2],
      [CardHole, 3],
    ],
    [
      [0, 80, '1.50元'],
      [-150, -180, '2个'],
      [150, -180, '3个'],
    ],
  ],
  [
    [
      [RedEnvelope, 1],
      [RedEnvelope, 2],
      [RedEnvelope, 3],
      [RedEnvelope, 4],
    ],
    [
      [-150, 95, '1元'],
      [150, 95, '2元'],
      [-150, -180, '3元'],
      [150, -180, '4元'],
    ],
  ],
])('%j are shown as %j', async (items, places) => {
  // The second call follows before the pop-up has appeared. Its rewards must replace this one, so
  // a 9 must not show up in the result.
  gains.ShowAfterClosePop([{ rewardType: CardHole, rewardNum: 9 }], FinishPopupView); // still loading
  gains.ShowAfterClosePop(
    items.map(([rewardType, rewardNum]) => ({ rewardType: Number(rewardType), rewardNum })),
    FinishPopupView,
  );
  await pass(0.1);
  expect([shown(reward), won()]).toEqual([true, places]);
});

// The task window is requested while the settlement is open, so it has to wait. Closing the reward
// closes the settlement too, and the task window follows between 1.4 and 1.6 seconds later.
test('with the reward the window closes in which it was won, then the next one opens', async () => {
  popUps.SetActive(FinishPopupView, true);
  popUps.SetActive(TaskPopView, true);
  await pass(0.5);
  // An empty list is enough here, because only the link between the reward and its window matters.
  gains.ShowAfterClosePop([], FinishPopupView);
  await pass(0.5);
  expect([gains.getCloseWindowTypeName(), shown(settlement)]).toEqual(['FinishPopupView', true]);
  tap(`${view}/gainButton`);
  expect([gains.getCloseWindowTypeName(), shown(reward), shown(settlement)]).toEqual(['', false, false]);
  await pass(1.4);
  expect(shown(tasks)).toBe(false);
  await pass(0.2);
  expect(shown(tasks)).toBe(true);
});

// A callback of the caller takes the place of the default one, so the settlement stays open after
// the tap.
test('who shows a reward may see to its own window', async () => {
  popUps.SetActive(FinishPopupView, true);
  const closed = vi.fn();
  gains.ShowAfterClosePop([], FinishPopupView, closed);
  await pass(0.5);
  tap(`${view}/gainButton`);
  expect([closed.mock.calls.length, shown(settlement)]).toEqual([1, true]);
});

test('a reward that the guide keeps back leaves nothing behind', async () => {
  popUps.SetActive(FinishPopupView, true);
  // Suppresses the pop-up for the next call only.
  guide.isShowGainView = false;
  gains.ShowAfterClosePop([], FinishPopupView);
  guide.isShowGainView = true;
  await pass(0.5);
  expect([shown(reward), shown(settlement)]).toEqual([false, true]);
  // This reward belongs to another window. If the suppressed one had left its window or callback
  // behind, the tap would close the settlement.
  gains.ShowAfterClosePop([], TurnTablePop);
  await pass(0.5);
  tap(`${view}/gainButton`);
  expect(shown(settlement)).toBe(true);
});

/**
 * Builds the tip that names the amount still to earn before 888 yuan can be withdrawn. With 12.5
 * yuan, 888 - 12.5 leaves "875.50".
 */
const way = (amount: string) =>
  `<font color="#ffffff">再赚</font><font color="#d5784f">${amount}</font><font color="#ffffff">元</font>` +
  '<font color="#ffffff"><br/>可提现</font><font color="#d5784f">888</font><font color="#ffffff">元</font>';

// Each case gives the cash, the open windows and the tip. At 888 yuan nothing is left to earn, and
// the tip names the purpose of the video instead. With the task and wheel windows both open, the
// task tip is expected.
test.each([
  [12.5, [FinishPopupView], way('875.50')],
  [888, [FinishPopupView], '看完视频，奖励翻倍'],
  [undefined, [WinRepeatedlyPopView], '看完视频领红包'],
  [0, [TurnTablePop], '看完视频抽大奖'],
  [900, [TaskPopView, TurnTablePop], '看完视频领任务奖励'],
])('with %s yuan the video tells what it is for', async (cash, windows, tip) => {
  const toast = vi.spyOn(objectMgr.Single(ISdkLogin), 'ShowForceToast');
  objectMgr.Single(ILobby).cash = cash;
  for (const window of windows) popUps.SetActiveImmediately(window, true);
  objectMgr.Single(IBeforeAdShow).BeforeClickShow();
  // With this switch off, the forced video must show no tip, so the single expected call comes
  // from `BeforeClickShow`.
  guide.isShowToast = false;
  objectMgr.Single(IBeforeAdShow).BeforeForceShow();
  guide.isShowToast = true;
  expect(toast.mock.calls).toEqual([[tip]]);
  // Removes the spy, so that the next case starts with an empty list of calls.
  toast.mockRestore();
});

test('coins burst out and fly to the cash one by one; who closes a won round sees them', async () => {
  // Fixed random values make the burst repeatable, which the exact distance below relies on.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const last = objectMgr.Single(IFinishCloseUseGoldAnim);
  const result = { win: 0, money: 1, vedioMoney: 2, gold: { gold: 0 }, isCloseActive: false };
  // The node of the coins may not exist before the first flight, which counts as no coins.
  const coins = () => find('HallCanvas-used').find('goldAnim')?.children ?? [];
  // Opens the settlement with the given data, closes it by its button and returns the number of
  // coins 0.1 seconds later.
  const close = async (data: typeof result) => {
    last.data = data;
    popUps.SetActiveImmediately(FinishPopupView, true);
    await pass(0.3);
    tap(buttons.close);
    await pass(0.1);
    return coins().length;
  };
  // The two runs differ only in `win`: 1 gives no coins, 0 does.
  expect(await close({ ...result, win: 1 })).toBe(0);
  const count = await close(result);
  expect(count).toBeGreaterThan(9);
  await pass(0.2);
  // After the burst, all coins are 130 units from the centre.
  expect(coins().map(coin => Math.round(Math.hypot(coin.position.x, coin.position.y)))).toEqual(
    Array(count).fill(130),
  );
  // Just long enough for the first coin to arrive and disappear.
  await pass(0.62);
  expect(coins().length).toBe(count - 1);
  // Allows 0.03 seconds for each coin, so the rest must arrive in quick succession: ten coins get
  // 0.3 seconds.
  await pass(0.03 * count);
  expect(coins().length).toBe(0);
  vi.mocked(Math.random).mockRestore();
});

test('cash and gold fly to the counters of the canvas that shows, the nearest piece first', async () => {
  const effect = find('HallCanvas-used/GainFlyEffect');
  const ends = new Set<string>();
  // Selects the counters of the game canvas as targets, which the last check looks up as
  // `gamecoin` and `gamegold`.
  objectMgr.Single(IStateViewBus).SetState(IAppUI, { state: AppUIType.Game });
  objectMgr.Single(IFlayGainItemAni).playCoinFlyAnim([RedEnvelope, Lngots], 7);
  // The first five children are not flying pieces. The seven pieces are split between the two
  // kinds, three for cash and four for gold.
  const pieces = effect.children.slice(5);
  expect(pieces.map(({ name }) => name).sort()).toEqual([
    ...Array(3).fill('GainFlayCoinView'),
    ...Array(4).fill('GainFlayGoldView'),
  ]);
  // Moves one frame at a time, because the place where a piece ends must be read right after the
  // frame in which it disappears.
  for (let t = 0; t < 1.2; t += 1 / 60) {
    const before = pieces.filter(piece => piece.alive);
    await pass(1 / 60);
    for (const piece of before)
      if (!piece.alive) ends.add(`${piece.name} ${Math.round(piece.worldPosition.x)}`);
  }
  const at = (name: string) => Math.round(effect.find(name)!.worldPosition.x);
  // The set merges equal entries, so seven pieces leave two only if each kind ends at a single x
  // position, that of its counter.
  expect(ends).toEqual(new Set([`GainFlayCoinView ${at('gamecoin')}`, `GainFlayGoldView ${at('gamegold')}`]));
});

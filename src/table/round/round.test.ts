import { beforeEach, expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { openHall, pass, Send } from '../../../tests/client';
import {
  buttons,
  home,
  matching,
  own,
  seats,
  settlement,
  startButton,
  table,
} from '../../../tests/nodePaths';
import { IUserInfoProto } from '../../account/interfaces';
import { KeepVisible } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IGameEvent, IPopEnent } from '../../hall/reports/interfaces';
import { IPopupCloseBus } from '../../hall/rewards/interfaces';
import { ITaskHandler } from '../../hall/tasks/interfaces';
import { IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { AlphaAnimView, IActivableViewBus, ISoundBus } from '../../toolkit';
import { IScore } from '../bidding/interfaces';
import { ICardsBus } from '../cards/interfaces';
import { IEnterRoomReq } from '../messages/interfaces';
import {
  ICardCountBus,
  IMoneyTipsModel,
  IOwnUserModel,
  IPlayerBus,
  IPlayersModel,
  Result,
} from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { ICountDownBus, IUserOperationBus } from '../turns/interfaces';
import { FinishBinder } from './endOfRound';
import {
  AppUIType,
  FinishPopupView,
  IFinishBus,
  type IFinishModel,
  IGameingBus,
  IHomeBus,
  IMatchView,
  IStartGameTri,
  ITableBus,
  ITableInfo,
} from './interfaces';
import { StartGameBinder } from './start';
import { whereabouts } from './whereabouts';

const sounds = vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockReturnValue();
for (const Binder of [StartGameBinder, FinishBinder]) new Binder().Bind();
const strip = `${table}/LastCards/View/List/Strip`;
const alphas = () => seats.map(seat => find(`${seat}/PlayerView`).get(AlphaAnimView)?.alpha);
const sent = () => Send.mock.calls.map(([type]) => type);

/** Puts a card in the player's hand and a card in the strip of bottom cards, and shows the seats. */
async function setTable(): Promise<void> {
  for (const id of [0, 4]) objectMgr.Single(ICardsBus).Process({ id, cards: cards('6') });
  objectMgr.Single(IPlayerBus).Show();
  await pass(0.4);
  expect(alphas()).toEqual([1, 1, 1]);
}
const inHand = () =>
  find(`${own}/PlayerCardsViewDrag_Sorted/Rows`).children.flatMap(row => row.children).length;

beforeEach(openHall);

test.each([false, true])('starting or rejoining a round prepares the table (rejoining: %s)', async isReIn => {
  objectMgr.Single(IOwnUserModel).diamond = 7;
  const update = vi.spyOn(objectMgr.Single(IWithdrawProcessBus), 'Update');
  await setTable();
  objectMgr.Single(ITableInfo).id = isReIn ? 'a table' : '';
  if (isReIn) objectMgr.Single(IStartGameTri).Run(true);
  else tap(startButton);
  expect([shown('HallCanvas-used/Lobby'), shown(startButton)]).toEqual([false, true]);
  await pass(0.1);
  expect(shown(startButton)).toBe(false);
  const isFading = () => find(home).get(KeepVisible)?.on;
  expect(isFading()).toBe(true);
  expect(shown(matching)).toBe(!isReIn);
  if (!isReIn) expect(find(matching).opacity).toBe(0); // the home panel would not cover all of it
  expect(alphas()).toEqual(isReIn ? [1, 1, 1] : [0, 0, 0]);
  expect([inHand(), find(strip).children.length]).toEqual(isReIn ? [1, 1] : [0, 0]);
  expect(text('GameCanvas_used/View/Home/View/GoldView/goldTxt')).toBe('7');
  expect(update).toHaveBeenCalledTimes(1);
  expect(sent()).not.toContain(IEnterRoomReq);
  await pass(0.15);
  expect(isFading()).toBe(false);
  expect(sent()).toContain(IEnterRoomReq);
  objectMgr.Single(ITableInfo).id = '';
});

test.each([
  { at: 'a table', runs: true, waits: true, home: false },
  { at: '', runs: false, waits: false, home: false },
  { at: '', runs: true, waits: false, home: true },
  { at: '', runs: true, waits: true, home: true },
])(
  'a running round is cleared if the player has no table (table "$at", running: $runs, matchmaking: $waits)',
  async ({ at, runs, waits, home }) => {
    const game = objectMgr.Single(IGameingBus);
    objectMgr.Single(ITableInfo).id = at;
    objectMgr.Single(IHomeBus).Show(false);
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, waits);
    if (runs) game.Run();
    await setTable();
    objectMgr.Single(ICardCountBus).Show(true);
    objectMgr.Single(ICountDownBus).Process({ id: 1, lastTime: 9 });
    objectMgr.Single(IUserOperationBus).MasterState(0);
    objectMgr.Single(IScore).value = 2;

    objectMgr.Single(ITableBus).TryClear();
    const left = ['CardCountView/View', 'CountDownView/View'].map(view => shown(`${seats[1]}/${view}`));
    expect(shown(startButton)).toBe(home);
    expect([...left, shown(buttons.call0)]).toEqual(Array(3).fill(!home));
    expect(shown(matching)).toBe(waits && !home);
    expect(inHand()).toBe(home ? 0 : 1);
    expect(alphas()).toEqual(home ? [0, 0, 0] : [1, 1, 1]);
    expect(objectMgr.Single(IScore).value).toBe(home ? 0 : 2);
    expect(find(strip).children.length).toBe(1);
    expect(game.isRun()).toBe(runs && !home);
    game.Stop();
    objectMgr.Single(ITableInfo).id = '';
  },
);

test('the flag for a running round can be changed without any other effect', async () => {
  const game = objectMgr.Single(IGameingBus);
  const set = (runs: boolean) => (runs ? game.Run() : game.Stop());
  for (const runs of [true, true, false, false]) {
    set(runs);
    await pass(31); // during a round, the client would ask for the table after 30 seconds without a turn
    expect([game.isRun(), shown(startButton), sent()]).toEqual([runs, true, []]);
  }
});

test('when a round starts, the music changes and a visit to the table is reported', async () => {
  const music = vi.spyOn(objectMgr.Single(IBgmBus), 'PlayByType');
  const visits: string[] = [];
  const pages = objectMgr.Single(IPopEnent);
  vi.spyOn(pages, 'Start').mockImplementation(name => void visits.push(`+${name}`));
  vi.spyOn(pages, 'End').mockImplementation(name => void visits.push(`-${name}`));
  objectMgr.Single(IStartGameTri).Run(false);
  expect(music.mock.calls.flat()).toEqual([AppUIType.Game, AppUIType.Game]);
  expect(visits).toEqual(['-game_stage_2', '+game_stage_2']);
});

const result: IFinishModel = {
  win: Result.Win,
  money: 2,
  vedioMoney: 1.5,
  gold: { gold: 5 },
  isCloseActive: false,
};

test('at the end of a round, all steps run, even if one of them fails', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(objectMgr.Single(IPopupCloseBus), 'SetActive').mockImplementationOnce(() => {
    throw new Error('no such window');
  });
  const [page, end] = [
    vi.spyOn(objectMgr.Single(IPopEnent), 'Start'),
    vi.spyOn(objectMgr.Single(IGameEvent), 'End'),
  ];
  const tasks = vi.spyOn(objectMgr.Single(ITaskHandler), 'reqTaskList');
  objectMgr.Single(ICardCountBus).Show(true);
  objectMgr.Single(IFinishBus).Process({ ...result, win: Result.Loss });
  expect(log).toHaveBeenCalledTimes(1);
  expect(shown(`${seats[1]}/CardCountView/View`)).toBe(false);
  expect(sounds.mock.lastCall).toEqual([{ url: 'audios/game/sound/finish1' }]);
  expect(tasks).toHaveBeenCalledTimes(1);
  expect(page).toHaveBeenCalledWith('FinishPopupView_loss');
  expect(end).toHaveBeenCalledWith(false);
});

test('closing the settlement window leads back to the home panel', async () => {
  const results = `${settlement}/Anim/Node/Results`;
  const closing = vi.spyOn(objectMgr.Single(IPopupCloseBus), 'SetActive');
  const music = vi.spyOn(objectMgr.Single(IBgmBus), 'PlayByType');
  objectMgr.Single(IPlayersModel).array = [{ id: 1, info: { name: '牌友', money: 3.5 } }];
  objectMgr.Single(IMoneyTipsModel).array = [{ id: 1, mondy: 2, win: Result.Loss }];
  objectMgr.Single(IHomeBus).Show(false);
  await setTable();
  whereabouts.settle({ tableId: 'T1' }, () => objectMgr.Single(IFinishBus).Process(result));
  await pass(1.9);
  expect(shown(settlement)).toBe(false);
  await pass(0.1);
  expect(closing).toHaveBeenLastCalledWith(FinishPopupView, false);
  expect(sounds.mock.lastCall).toEqual([{ url: 'audios/game/sound/finish0' }]);
  await pass(0.5);
  expect([shown(`${results}/Win`), shown(`${results}/Loss`)]).toEqual([true, false]);
  const amounts = ['Win/money', 'Loss/money', 'Win/GoldView/goldTxt'].map(label =>
    text(`${results}/${label}`),
  );
  expect(amounts).toEqual(['1.50元', '-1.50元', '5']);

  tap(buttons.close);
  const panel = `${seats[1]}/PlayerView`;
  expect(text(`${panel}/GoldTipView/View/goldTxt_loss`)).toBe('-2.00元');
  expect(text(`${panel}/UserView_R/Money/moneyTxt`)).toBe('3.5');
  expect(inHand()).toBe(0);
  expect(sent()).toContain(IUserInfoProto);
  expect(music).toHaveBeenLastCalledWith(AppUIType.Lobby);
  await pass(1.4);
  expect(shown(startButton)).toBe(false);
  await pass(0.2);
  expect(shown(startButton)).toBe(true);
  expect(alphas()).toEqual([0, 0, 0]);
});

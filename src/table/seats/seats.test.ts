/*
 * Runs the main scene and checks the seats as a player sees them: names, avatars, balances,
 * fading, tips for gains and losses, and the score. The tests send data through the buses, let
 * time pass and then read texts and visibility from the scene nodes. The scene is started again
 * before each test, and remote pictures arrive when a test says so.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { own, table } from '../../../tests/places';
import { assets, Label, type Picture, Sprite } from '../../engine';
import { boot, find, run, shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import '../../registration';
import { ILobby } from '../../hall/lobby/interfaces';
import { IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { scenes } from '../../scenes';
import { AlphaAnimView } from '../../toolkit';
import { IMasterView, IMasterViewBus, IScore, IScoreBus } from '../bidding/interfaces';
import {
  IBoomFinishBus,
  IMoneyFormator,
  IMoneyTipBus,
  IOwnUserBus,
  IOwnUserModel,
  IPlayerBus,
  IPlayersModel,
  IUserViewBus,
  Result,
} from './interfaces';

/**
 * The position in this list is the id of the seat, and the player's own seat comes first.
 */
const seats = [own, `${table}/TokenView1`, `${table}/TokenView2`];
/**
 * Seats 1 and 2 use the node names `UserView_R` and `UserView_L`.
 */
const user = (seat: number) => `${seats[seat]}/PlayerView/UserView${['', '_R', '_L'][seat]}`;
const bar = 'GameCanvas_used/View/UI/MoneyView/txt';
const pass = (seconds: number) => run(seconds);
/** The players' pictures on their way. */
const heads: Record<string, (picture: Picture) => void> = {};
/**
 * The promise is resolved through `heads`, so a picture can arrive late or not at all.
 */
const loads = vi
  .spyOn(assets, 'loadRemotePicture')
  .mockImplementation(url => new Promise(done => (heads[url] = done)));

beforeEach(async () => {
  await boot(scenes, 'main');
  await pass(0.1);
  // Forgets the calls recorded up to here, so a test counts its own, but keeps the fake loader in
  // place.
  vi.clearAllMocks();
});

// The numbers 0.125 and 2.5 have exact binary forms and are therefore real ties, which `toFixed`
// rounds up to 0.13 and 3.
test.each([
  [546.73, undefined, '546.73元'],
  [1.5, undefined, '1.50元'],
  [0.125, undefined, '0.13元'],
  [-1, undefined, '-1.00元'],
  [30, 0, '30元'],
  [2.5, 0, '3元'],
])('%d yuan with %s decimals: %s', (money, decimals, shows) => {
  expect(objectMgr.Single(IMoneyFormator).format(money, decimals)).toBe(shows);
});

test('long names are cut, but no character is', () => {
  // Five units are the limit, so 清风徐来吧 stays whole. In the last two names the cut falls inside an
  // emoji, which disappears completely.
  const names = ['', '清风徐来吧', '清风徐来就好', 'ab😀😀', '清风徐来😀'];
  expect(names.map(name => objectMgr.Single(IUserViewBus).formatName(name))).toEqual([
    '',
    '清风徐来吧',
    '清风徐来就...',
    'ab😀...',
    '清风徐来...',
  ]);
});

test('the own seat has the record of the player, which the hall changes', async () => {
  const target = vi.spyOn(objectMgr.Single(IWithdrawProcessBus), 'Update');
  const bus = objectMgr.Single(IOwnUserBus);
  const { userInfo } = objectMgr.Single(IOwnUserModel);
  expect(text(bar)).toBe('');
  const players = objectMgr.Single(IPlayersModel);
  // The entry for seat 0 shares its `info` with the own user, which is why the last check of the
  // balance finds 12.5 there. Nobody sits at seat 1, and id 9 has no seat.
  players.array = [
    { id: 0, info: userInfo },
    { id: 2, info: { name: '牌友', money: 0.07 } },
    { id: 9, info: {} },
  ];
  bus.UpdateUserinfo({ name: '清风徐来就好', headUrl: 'http://head/1', money: 120.5 });
  expect(target).toHaveBeenCalledTimes(1);
  expect(text(`${user(0)}/Name/nameTxt`)).toBe('清风徐来就...');
  expect(loads).toHaveBeenCalledWith('http://head/1');
  bus.UpdateMoney(12.5);
  objectMgr.Single(IPlayerBus).ProcessPlayers();
  // Gives the money bar a frame in which to read the new balance.
  await pass(0.02);
  expect([0, 1, 2].map(seat => text(`${user(seat)}/Money/moneyTxt`))).toEqual(['12.5', '', '0.07']);
  expect(text(bar)).toBe('12.50元');
  const head = find('GameCanvas_used/View/UI/uiHead');
  const headImg = head.find('Head/Round/headImg')!;
  head.active = true;
  // The lobby has no avatar URL yet, so the image is hidden.
  expect(headImg.shown).toBe(false);
  objectMgr.Single(ILobby).headUrl = 'http://head/1';
  // Enabling the view again is what makes it read the URL from the lobby.
  head.active = false;
  head.active = true;
  expect(headImg.shown).toBe(true);
});

test('a stranger without a picture has the face of the seat', async () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const head = find(`${user(2)}/Head/Round/headImg`);
  const sit = (headUrl: string) => objectMgr.Single(IPlayerBus).Process([{ id: 2, info: { headUrl } }]);
  // Resolves the pending load, if there is one, and returns the path and width of the picture now
  // at seat 2.
  const arrive = async (url: string) => {
    heads[url]?.({ width: 294, height: 294 } as Picture);
    await pass(0.02);
    return [head.get(Sprite)?.picture?.path, head.bounds().width];
  };
  const own = await arrive('');
  expect(own[0]).toBe('ui/icon/farmer@147');
  sit('http://head/2');
  // A remote picture has no asset path but is fitted to the same width of 147.
  expect(await arrive('http://head/2')).toEqual([undefined, 147]);
  sit('');
  expect(await arrive('')).toEqual(own);
  // This load is still pending when the next player, who has no avatar, takes the seat. Its
  // picture then arrives too late and has to be ignored.
  sit('http://head/3');
  sit('');
  expect(await arrive('http://head/3')).toEqual(own);
  // The two players with an empty URL each cause one message.
  expect(errors.mock.calls).toEqual([
    ['nohead', ''],
    ['nohead', ''],
  ]);
});

test('seats fade in, and vanish at once even then', async () => {
  const bus = objectMgr.Single(IPlayerBus);
  const alphas = () => seats.map(seat => find(`${seat}/PlayerView`).get(AlphaAnimView)!.alpha);
  expect(alphas()).toEqual([0, 0, 0]);
  bus.Show();
  // The fade is half done at this point, so `Clear` has a running animation to stop.
  await pass(0.15);
  expect(alphas()[1]).toBeCloseTo(0.5);
  bus.Clear();
  // Long enough for the fade to have finished if `Clear` had not stopped it.
  await pass(0.4);
  expect(alphas()).toEqual([0, 0, 0]);
});

/**
 * Returns the texts of the visible labels: one entry while a tip is showing, and none before or
 * after.
 */
const tip = (path: string) =>
  ['win', 'loss']
    .filter(look => shown(`${path}/View/goldTxt_${look}`))
    .map(look => text(`${path}/View/goldTxt_${look}`));

test('a tip rises at each seat, again if it comes twice, and goes', async () => {
  const bus = objectMgr.Single(IMoneyTipBus);
  const tips = [
    `${table}/SelfGoldTipView/GoldTipView`,
    ...seats.map(seat => `${seat}/PlayerView/GoldTipView`),
  ];
  // The own tip lies outside the own seat's panel, which is why `tips` has four paths for three
  // seats. Id 7 matches none of them.
  bus.Process([
    { id: 0, mondy: 1.5, win: Result.Win },
    { id: 7, mondy: 1, win: Result.Win },
    { id: 2, mondy: 0, win: Result.Loss },
  ]);
  expect(tips.map(tip)).toEqual([['+1.50元'], [], [], ['-0.00元']]);
  await pass(1);
  // Sent when the first tip is one second old. The new text is still visible a second later, so
  // the animation has started over, while seat 2's tip has ended by then.
  bus.Process([{ id: 0, mondy: 2, win: Result.Loss }]);
  await pass(1);
  expect(tips.map(tip)).toEqual([['-2.00元'], [], [], []]);
  // That makes 1.6 seconds since the second tip, which is enough for it to end.
  await pass(0.6);
  expect(tips.flatMap(tip)).toEqual([]);
});

test('a bomb has tips of its own; the own one knows the landlord', () => {
  const bus = objectMgr.Single(IBoomFinishBus);
  const bomb = `${seats[1]}/PlayerView/PlayerBoomTipView`;
  bus.Process({ id: 1, mondy: 3, win: Result.Win });
  // The bomb tip has a node of its own, and the ordinary tip of the same seat stays hidden.
  expect([tip(bomb), tip(`${seats[1]}/PlayerView/GoldTipView`)]).toEqual([['+3.00元'], []]);
  // An amount of 0 shows no bomb tip and also removes the one on display, unlike an ordinary tip,
  // which would show the zero.
  bus.Process({ id: 1, mondy: 0, win: Result.Win });
  expect(tip(bomb)).toEqual([]);
  // For the own seat the amount appears in the ordinary own tip.
  bus.Process({ id: 0, mondy: 3, win: Result.Loss });
  expect(tip(`${table}/SelfGoldTipView/GoldTipView`)).toEqual(['-3.00元']);

  // Makes seat 0, seat 1 and then no seat the landlord, and notes which background is active in
  // the own bomb tip. Only id 0, the player's own seat, gives `master`.
  const looks = [0, 1, -1].map(id => {
    for (const view of objectMgr.GetNewedObjects(IMasterView))
      objectMgr.Single(IMasterViewBus).Process({ id }, view);
    return find(`${table}/SelfBoomTipView/View/Loss/tipBG`).children.flatMap(node =>
      node.active ? [node.name] : [],
    );
  });
  expect(looks).toEqual([['master'], ['normal'], ['normal']]);
});

test('the score of a round only rises', () => {
  const score = (value: number) => {
    objectMgr.Single(IScoreBus).Process({ value });
    return text(`${table}/LastCards/View/Score/scoreTxt`);
  };
  // A lower score than the one on display is ignored: the 0 after 1 still shows 1底, and the 1
  // after 2 still shows 2底.
  expect([0, 1, 0, 2, 1].map(score)).toEqual(['0底', '1底', '1底', '2底', '2底']);
  // Resetting the stored value lets a low score count again; otherwise the 1 would lose against
  // the 2 from before.
  objectMgr.Single(IScore).value = 0;
  expect(score(1)).toBe('1底');
  const row = find(`${own}/UserOperationView/View/UserOperation/MasterOperations/View`);
  expect(row.getAllBelow(Label).map(({ text }) => text)).toEqual(['不叫', '1分', '2分']);
});

/*
 * Checks how names, avatars and balances get from the models to the seats, the money bar and the
 * head view. Remote pictures are replaced by promises that the tests resolve themselves, so a test
 * decides when an avatar arrives, even after the seat has changed hands.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { assets, type Picture, Sprite } from '../../engine';
import { find, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ILobby } from '../../hall/lobby/interfaces';
import { IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { IOwnUserBus, IOwnUserModel, IPlayerBus, IPlayersModel, IUserViewBus } from './interfaces';

/**
 * The node name has a suffix that depends on the seat: none for 0, `_R` for 1 and `_L` for 2.
 */
const user = (seat: number) => `${seats[seat]}/PlayerView/UserView${['', '_R', '_L'][seat]}`;
const bar = 'GameCanvas_used/View/UI/MoneyView/txt';
/** For each avatar URL, the callback that finishes loading the image. */
const pendingAvatars: Record<string, (picture: Picture) => void> = {};
/**
 * A load stays pending until a test calls its callback. Loading the same URL again replaces the
 * earlier callback.
 */
const loads = vi
  .spyOn(assets, 'loadRemotePicture')
  .mockImplementation(url => new Promise(done => (pendingAvatars[url] = done)));

beforeEach(openHall);

test('long names are shortened without splitting a character', () => {
  // The name ab😀😀 has 6 UTF-16 units. Its first 5 end in the middle of the second emoji, so that
  // half is dropped too.
  const names = ['', '清风徐来吧', '清风徐来就好', 'ab😀😀', '清风徐来😀'];
  expect(names.map(name => objectMgr.Single(IUserViewBus).formatName(name))).toEqual([
    '',
    '清风徐来吧',
    '清风徐来就...',
    'ab😀...',
    '清风徐来...',
  ]);
});

test("the player's seat shows their current name, avatar and balance", async () => {
  const target = vi.spyOn(objectMgr.Single(IWithdrawProcessBus), 'Update');
  const bus = objectMgr.Single(IOwnUserBus);
  const { userInfo } = objectMgr.Single(IOwnUserModel);
  expect(text(bar)).toBe('');
  const players = objectMgr.Single(IPlayersModel);
  // Seat 0 gets the very object that `IOwnUserModel` holds, so later updates of the own user show
  // up in this list as well. No seat has id 9.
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
  // The money bar reads the balance in `update`, so a frame has to pass before its text changes.
  await pass(0.02);
  // Seats show the bare number, while the bar shows it with two decimals. Seat 1 has no player in
  // the list and stays empty.
  expect([0, 1, 2].map(seat => text(`${user(seat)}/Money/moneyTxt`))).toEqual(['12.5', '', '0.07']);
  expect(text(bar)).toBe('12.50元');
  expect(players.array[0]!.info.money).toBe(12.5);
  const head = find('GameCanvas_used/View/UI/uiHead');
  const headImg = head.find('Head/Round/headImg')!;
  head.active = true;
  expect(headImg.shown).toBe(false);
  objectMgr.Single(ILobby).headUrl = 'http://head/1';
  // The head view reads the URL when it is enabled, so it has to be hidden and shown again to
  // notice the new one.
  head.active = false;
  head.active = true;
  expect(headImg.shown).toBe(true);
});

test("a player without an avatar gets the default avatar, not the previous player's", async () => {
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const [ownHead, , head] = [0, 1, 2].map(seat => find(`${user(seat)}/Head/Round/headImg`));
  const sit = (headUrl: string, id = 2) => objectMgr.Single(IPlayerBus).Process([{ id, info: { headUrl } }]);
  // Finishes the load of `url` if one is pending, then reads the picture path and width at seat 2.
  // With an empty URL nothing is pending, so it just reads the current state.
  const arrive = async (url: string) => {
    pendingAvatars[url]?.({ width: 294, height: 294 } as Picture);
    await pass(0.02);
    return [head!.get(Sprite)?.picture?.path, head!.bounds().width];
  };
  const own = await arrive('');
  expect(own[0]).toBe('ui/icon/farmer@147');
  sit('http://head/2');
  // A downloaded picture has no asset path, and its 294 pixels are displayed at a width of 147,
  // like the default avatar.
  expect(await arrive('http://head/2')).toEqual([undefined, 147]);
  sit('');
  expect(await arrive('')).toEqual(own);
  sit('http://head/3');
  sit('');
  // The picture for the previous player arrives after the seat has gone to a player without an
  // avatar, and must not replace the default one.
  expect(await arrive('http://head/3')).toEqual(own);
  sit('', 0);
  expect(ownHead!.get(Sprite)?.picture?.path).toBe(own[0]);
  // One message for each empty URL: two at seat 2 and one at seat 0.
  expect(errors.mock.calls).toEqual(Array(3).fill(['nohead', '']));
});

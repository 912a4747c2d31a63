/*
 * Tests the banners and the marquee timer against a simulated server in a hall that is entered
 * once for all tests. The tests share this world and must run in order: the second one, for
 * example, first shows the home panel that the first one left hidden. Time is advanced with
 * `pass`, and `Math.random` is fixed where a delay depends on it.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { home } from '../../../tests/nodePaths';
import { asked, enterHall, pass, server } from '../../../tests/world';
import { ToStr } from '../../connection';
import { assets, Label, picture, Sprite } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { FinishPopupView, IGameingBus, ITableInfo } from '../../table/round/interfaces';
import { IPopUpBus } from '../../toolkit';
import { IExtractBarrageCtrl, IWithdrawBarrageTri } from './interfaces';

/**
 * Lists the banner requests that the client has sent: "1" for one from the hall, "2" for one from the table.
 */
function bannerRequests(): string[] {
  const asking = asked(proto.ReqExtractNotice).map(({ position }) => ToStr(position));
  // Clears the recorded frames, so each call reports only the requests since the previous one.
  server.frames.length = 0;
  return asking;
}

beforeAll(() => enterHall());
afterEach(() => vi.restoreAllMocks());

test('one banner is requested in the hall, and one in each round', async () => {
  expect(bannerRequests()).toEqual(['1']);
  // Entering the hall has already used the one hall request, so this call must send nothing.
  objectMgr.Single(IExtractBarrageCtrl).init();
  const startRound = () => server.push(proto.NotStartGame, {});
  // A random value of 0 gives the shortest delay, 5 + floor(0 × 16) = 5 seconds.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0);
  const round = objectMgr.Single(IGameingBus);
  round.Run();
  objectMgr.Single(ITableInfo).id = '7';
  startRound();
  await pass(3);
  // Now the delay is 5 + floor(0.999 × 16) = 20 seconds. The new round starts 3 seconds into the
  // first delay and must cancel it.
  random.mockReturnValue(0.999);
  startRound();
  await pass(19.9);
  // The first timer would have fired 2 seconds into this wait, so an empty list shows that it was
  // cancelled.
  expect(bannerRequests()).toEqual([]);
  await pass(0.2);
  expect(bannerRequests()).toEqual(['2']);
  expect(shown('GameCanvas_used/View/UI/WithdrawBarrageView/View')).toBe(true);

  startRound();
  // The player leaves the table while the timer is running. It is due after 20 seconds, within the
  // 21 that pass, but must not send a request.
  objectMgr.Single(ITableInfo).id = '';
  await pass(21);
  expect(bannerRequests()).toEqual([]);
  round.Stop();
});

test('a banner announces the withdrawal of another player, unless the platform hides it', async () => {
  const banner = 'GameCanvas_used/View/UI/WithdrawBarrageView/View';
  find(home).active = true; // hidden since the round of the previous test
  const avatar = picture('an avatar');
  vi.spyOn(assets, 'loadRemotePicture').mockResolvedValue(avatar);
  const image = find(`${banner}/Head/Round/headImg`).get(Sprite)!;
  // The cases are a hidden notice, a visible one with an avatar, and a visible one without. The
  // last must also remove the avatar of the second.
  for (const [is_display, head] of [[0], [1, 'http://avatar'], [1]]) {
    const data = { is_display, head, cash: 10, nick_name: '牌友' };
    server.push(proto.AckExtractNotice, { jsonResp: JSON.stringify({ code: 0, data }) });
    await pass(0.1);
    expect([shown(banner), image.picture === avatar]).toEqual([is_display === 1, head !== undefined]);
  }
  expect(find(banner).worldPosition).toEqual(find(`${home}/barragePanel`).worldPosition);
  const words = find(`${banner}/Lines/News`).getAllBelow(Label);
  expect(words.map(({ text }) => text).join('')).toBe('恭喜牌友红包提现10元!');
  expect(text(`${banner}/Lines/More/dateTxt`)).toBe(
    new Date().toLocaleDateString('zh-CN', { dateStyle: 'long' }),
  );

  await pass(0.1);
  // The panel in the hall is transparent while the banner lies over it.
  expect(find(`${home}/barragePanel`).opacity).toBe(0);

  // The banner moves to the upper edge when a round starts. It then covers a button that opens a page.
  find(home).active = false;
  await pass(0.1);
  expect([shown(banner), find(banner).position]).toEqual([true, { x: 0, y: 0 }]);
  const button = 'GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button';
  expect(() => tap(button)).toThrow(`${banner} takes the touch`);
  const popUps = objectMgr.Single(IPopUpBus);
  popUps.SetActiveImmediately(FinishPopupView, true); // hides the banner, but not the button
  await pass(0.3);
  // The banner still counts as shown because it is hidden only by its opacity. The tap below must
  // nevertheless reach the button.
  expect(shown(banner)).toBe(true);
  tap(button);
  popUps.SetActiveImmediately(FinishPopupView, false);
  await pass(3);
  // Once the banner has ended, the panel in the hall is opaque again.
  expect([shown(banner), find(`${home}/barragePanel`).opacity]).toEqual([false, 255]);
  find(home).active = true;
});

test('marquee messages are requested at random intervals until the timer is stopped', async () => {
  const timer = objectMgr.Single(IWithdrawBarrageTri);
  timer.stop();
  // Hide the home panel. Otherwise, its marquees would also send requests.
  find('GameCanvas_used/View/Home/View').active = false;
  // Lets time pass before the frames are cleared, so that earlier activity isn't counted.
  await pass(10);
  // Fixes the interval at 60 + 0.5 × (180 − 60) = 120 seconds.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  server.frames.length = 0;
  timer.start([60, 180]);
  // The second start must have no effect. With two timers running, there would be four requests
  // below instead of two.
  timer.start([60, 180]);
  await pass(119);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(0);
  // 241 seconds have now passed, so the timer has fired at 120 and at 240.
  await pass(122);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(2);
  timer.stop();
  await pass(200);
  expect(asked(proto.ReqScrollMsg)).toHaveLength(2);
});

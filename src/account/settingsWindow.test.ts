/*
 * Drives the settings window with simulated touches in a running game and compares what it shows
 * with the stored values, the sounds, the host calls and the requests that reach the test server.
 * The tests share one login, made before the first of them, so each starts from the state that the
 * earlier ones left. The window is reopened before a test only if it was closed. The test that
 * deletes the account has to stay last, because it leaves the server without the player.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { enterByWechat, host } from '../../tests/phone';
import { asked, pass, server, until } from '../../tests/world';
import { settings as deployment } from '../connection';
import { app, display, stage, store, Toggle, WebView } from '../engine';
import { find, point, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { IMarquessView } from '../hall/marquees/interfaces';
import { ISdkLogin } from '../host';
import { proto } from '../protocol';
import { IBgmBus } from '../table/sounds/interfaces';
import { ISoundBus, IToastBus } from '../toolkit';
import { IVersion } from './interfaces';

const inside = (popUp: string) => `HallCanvas-used/${popUp}/PopUpView/View/Anim`;
const settings = `${inside('SetingPopUp')}/Node/Settings`;
const terms = `${inside('JumpWebViewPopUp')}/Node/PopView`;
const help = `${inside('userCenterPopUp')}/Node/UserCenterPanel`;
const overlay = 'CanvasTips/DisconnectLoading/View';
const page = (path: string) => find(path).get(WebView)!;
/** The names of the analytics events that the host application has received. */
const events = () => host.events.map(({ eventName }) => eventName);

beforeAll(async () => {
  deployment.mail = 'help@example.com';
  await enterByWechat();
  await pass(1); // the guide blocks touches at first
  Object.assign(objectMgr.Single(IVersion), { localVersion: '1.2.3.4', version: '1.2.3.5' });
});
beforeEach(async () => {
  // Some tests leave the window open, such as the one about failed terms, which closes only the
  // terms.
  if (!shown(settings)) tap('GameCanvas_used/View/UI/SettingBtn');
  await pass(0.3);
});

test('changed settings take effect immediately, and again when the game starts', async () => {
  const phone = objectMgr.Single(ISdkLogin);
  const [music, sounds] = [objectMgr.Single(IBgmBus), objectMgr.Single(ISoundBus)];
  // Tries to vibrate and then looks at the latest call to the host, so reading this value is
  // itself a request to the phone. It is false if the last call was something else.
  const vibrates = () => {
    phone.PlayVibrator(30);
    return host.calls.at(-1)?.method === 'setVibrator';
  };
  // A marquee view without a barrage node counts as switched off.
  const marquee = () => objectMgr.GetNewedObjects(IMarquessView).some(view => view.getBarrage?.active);
  const inEffect = () => [!music.Mute, !sounds.Mute, vibrates(), marquee()];
  // The store holds text, so only the exact text 'true' counts as on, and a missing key reads as
  // off.
  const stored = () =>
    ['isPlayMiusc', 'isSoundEffect', 'isVibrator', 'isBarrage'].map(key => store.get(key) === 'true');
  const names = ['music', 'soundEffect', 'shake', 'barrage'];
  const switches = () => names.map(name => shown(`${settings}/${name}/seting_open`));
  // With nothing changed yet, all four settings are on, both on the switches and in effect.
  expect([switches(), inEffect()]).toEqual([Array(4).fill(true), Array(4).fill(true)]);
  expect(text(`${settings}/versionLab`)).toBe('1.2.3.4');
  for (const name of names) tap(`${settings}/${name}`);
  expect(inEffect()).toEqual([false, false, false, false]);
  tap(`${settings}/soundEffect`);
  // Music, sound effects, vibration and barrage, in that order. All four were switched off and
  // only the second was switched on again, which shows that each switch changes just its own
  // setting.
  const left = [false, true, false, false];
  expect([switches(), stored(), inEffect()]).toEqual([left, left, left]);

  tap(`${settings}/okNode`);
  expect(shown(settings)).toBe(false);
  // Music and vibration are switched on without touching the stored settings, so the final check
  // passes only if starting the game applies the stored values again.
  music.Mute = false; // as on a page that has just loaded
  phone.OpenVibrator();
  // Leaving for the loading scene and coming back makes the game start its main scene afresh. Each
  // load has to finish before the next begins.
  for (const scene of ['loadingScene', 'main']) {
    stage.load(scene);
    await until(() => stage.sceneName === scene);
  }
  // The guide blocks touches again after the scene has loaded, so an earlier tap would not reach
  // the button.
  await until(() => !shown('GuideCanvas/blokInput'));
  tap('GameCanvas_used/View/UI/SettingBtn');
  await pass(0.1);
  expect([switches(), inEffect()]).toEqual([left, left]);
});

test('if the terms fail to load, the player can try again', async () => {
  tap(`${settings}/userPrivacyUrl`);
  await pass(0.3);
  const view = page(`${terms}/Frame/page`);
  expect(view.url).toMatch(/\/\?package_name=com.ovem.tovra$/);
  expect(shown(`${terms}/Frame/Titles/隐私政策`)).toBe(true);
  // Simulates a failed load by calling the handler that the window has set on the web view. The
  // message then takes the place of the page.
  view.onError?.();
  expect([text(`${terms}/Frame/tipLabel`), shown(`${terms}/Frame/page`)]).toEqual([
    '网络走丢了，请重试。',
    false,
  ]);
  tap(`${terms}/Frame/angree`);

  tap(`${settings}/userAgreementNode`);
  // The same web view is used for both documents, so opening the second one has to clear the error
  // text, show the page again and swap the title.
  expect(view.url).toMatch(/\/user\?package_name=com.ovem.tovra$/);
  const shows = ['Titles/用户协议', 'Titles/隐私政策', 'page'].map(node => shown(`${terms}/Frame/${node}`));
  expect([shows, text(`${terms}/Frame/tipLabel`)]).toEqual([[true, false, true], '']);
  tap(`${terms}/CloseBtn`);
  // One report is sent for each document opened: type 2 for the privacy policy, which came first,
  // then type 1 for the user agreement.
  expect(asked(proto.ReqAgreementReport)).toMatchObject([{ report_type: 2 }, { report_type: 1 }]);
  const rule = (paramValue: string) => ({
    eventName: 'U_WATCH_RULE',
    param: [{ paramName: 'rule_type', paramValue }],
  });
  // The pattern ignores case because each document produces two events, one named in capitals and
  // one in small letters. The comparison also fixes their order.
  expect(host.events.filter(({ eventName }) => /^u_/i.test(eventName))).toEqual([
    rule('privacy'),
    { eventName: 'u_click_show_privacy' },
    rule('agreement'),
    { eventName: 'u_click_show_agreement' },
  ]);
});

test('the reconnection overlay stays hidden while the player reads the terms', async () => {
  tap(`${settings}/userAgreementNode`);
  const fault = vi.spyOn(console, 'warn').mockReturnValue();
  server.offline(true);
  await pass(0.5);
  // The connection is already down here, but the overlay is held back while the terms are open. It
  // appears once they are closed.
  expect(shown(overlay)).toBe(false);
  tap(`${terms}/CloseBtn`);
  expect([shown(terms), shown(settings)]).toEqual([false, true]);
  await until(overlay);
  // The later tests use the same server, so the connection has to be restored and the overlay gone
  // before this test ends.
  server.offline(false);
  await until(() => !shown(overlay));
  fault.mockRestore();
});

test("the help page passes the player's data to customer service", async () => {
  const call = vi.spyOn(objectMgr.Single(ISdkLogin), 'OpenKefu');
  tap(`${settings}/userCenter`);
  await pass(0.3);
  expect(events()).toContain('b_click_help_center');
  expect(page(`${help}/page`).callMessage).toBe('service'); // the page sends this message
  page(`${help}/page`).onCall?.();
  const [player] = server.accounts;
  // The arguments are the nickname, the address of the avatar, the sex as text, and the user id
  // converted from a number to text.
  expect(call).toHaveBeenCalledWith(
    player!.nickname,
    expect.stringContaining('/avatar/'),
    '男',
    `${player!.user_id}`,
  );
  page(`${help}/page`).onError?.();
  expect(shown(`${help}/page`)).toBe(false);
  tap(`${inside('userCenterPopUp')}/CloseBtn`);
  // The spy is set only after the failed page was closed, so the count of 1 covers just the load
  // caused by reopening. That load also has to bring back the page and clear the error text.
  const load = vi.spyOn(page(`${help}/page`), 'url', 'set');
  tap(`${settings}/userCenter`);
  expect([shown(`${help}/page`), text(`${help}/tipLabel`), load.mock.calls.length]).toEqual([true, '', 1]);
  // With a height of 2400 and a notch of 80, the close button sits at 2400 - 80 - 50 = 2270, and
  // the page gets 2400 - 80 - 100 = 2220 as both its position and its height. Without a notch, a
  // height of 1920 gives 1870 and 1820.
  for (const [height, notch] of [
    [2400, 80],
    [1920, 0],
  ] as const) {
    display.visible = { ...display.visible, height };
    // Copies the visible area, so it has to come after the line that sets the new height.
    display.safe = { ...display.visible, height: height - notch };
    await pass(0.1);
    expect(point(`${inside('userCenterPopUp')}/CloseBtn`).y).toBe(height - notch - 50);
    const { worldPosition, height: pageHeight } = find(`${help}/page`);
    expect([worldPosition.y, pageHeight]).toEqual([height - notch - 100, height - notch - 100]);
  }
  tap(`${inside('userCenterPopUp')}/CloseBtn`);
});

test('the level panel covers the settings until the player closes it', async () => {
  tap(`${settings}/userLivInfoButton`);
  await pass(0.3);
  // The tap helper throws if another node lies over the target, which proves that the panel
  // shields the button beneath it.
  expect(() => tap(`${settings}/okNode`)).toThrow('takes the touch');
  tap(`${settings}/userLvInfo/CloseBtn`);
  expect([shown(`${settings}/userLvInfo`), shown(settings)]).toEqual([false, true]);
  await pass(0.4); // the game ignores double taps
});

test('the account is deleted after the player has ticked all checkboxes, even if a reply is lost', async () => {
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show');
  // Replaces the real call, so that the test can observe the end of the game without ending it.
  const end = vi.spyOn(app, 'end').mockReturnValue();
  const panel = `${settings}/logoffPanel`;
  const boxes = find(panel).getAllBelow(Toggle);
  tap(`${settings}/offUser`);
  expect(text(`${settings}/tNode/Text`)).toContain('至邮箱 help@example.com ');
  tap(`${settings}/okNode`);
  tap('GameCanvas_used/View/UI/SettingBtn');
  await pass(0.3);
  // Closing and reopening the window hides the explanation again, although it was open when the
  // window closed.
  expect(shown(`${settings}/tNode`)).toBe(false);
  tap(`${settings}/offUser`);
  tap(`${settings}/tNode/delete`);
  for (const { node } of boxes) tap(node);
  tap(`${panel}/CloseBtn`);
  tap(`${settings}/tNode/delete`);
  // Closing the panel has cleared the earlier ticks, so now only the first box is ticked. The test
  // relies on this later, when it ticks just the remaining boxes.
  tap(boxes[0]!.node);
  tap(`${panel}/continue`);
  expect(toast).toHaveBeenLastCalledWith('需要同意并勾选所有注销条款才可以进行注销');
  expect(asked(proto.ReqLogOff)).toEqual([]);

  server.push(proto.AckLogOff, { jsonResp: '{"code":12003,"message":"登录已过期"}' });
  await pass(1);
  expect(toast).toHaveBeenLastCalledWith('code:12003message:登录已过期');
  // A refused deletion leaves the stored consent in place. Only a successful one removes it, as
  // the check for null below shows.
  expect(store.get('agreePrivaty')).toBe('true');

  for (const { node } of boxes.slice(1)) tap(node);
  // Each round removes one tick, tries to continue and puts the tick back, so every box is shown
  // to block the deletion on its own.
  for (const { node } of boxes) {
    tap(node); // leaves one box without a tick
    tap(`${panel}/continue`);
    tap(node);
  }
  expect(asked(proto.ReqLogOff)).toEqual([]);
  vi.spyOn(console, 'warn').mockReturnValue();
  // Loses three replies in a row. Within the 46 seconds that follow, the client sends the request
  // three times in all and then gives up with a network error.
  server.answer(proto.AckLogOff, 'drop', 3);
  tap(`${panel}/continue`);
  await pass(46);
  expect([toast.mock.lastCall, asked(proto.ReqLogOff).length]).toEqual([['网络异常，请稍后再试'], 3]);
  server.answer(proto.AckLogOff, 'drop'); // the client sends the request again
  tap(`${panel}/continue`);
  await pass(16);
  server.answer(proto.AckLogOff, { json: '{"code":1}' });
  tap(`${panel}/continue`);
  await pass(0.1);
  expect(toast).toHaveBeenLastCalledWith('注销成功');
  // The account and the stored consent are gone at once, but the game is still running, so the
  // player can read the message. It ends within the next two seconds, and just once.
  expect([server.accounts, store.get('agreePrivaty'), end.mock.calls]).toEqual([[], null, []]);
  await pass(2);
  expect(end.mock.calls).toEqual([[]]);
});

/*
 * Plays the start-up from the consent dialog to the hall against a simulated server, either as a
 * browser or as an Android phone. A test prepares the server first, with dropped, altered or
 * delayed replies, then taps through the screens and cuts the connection where needed. At the end
 * it compares the requests sent, the stored data, the visible nodes and the number of times the
 * hall was opened. Replies have to be prepared before the tap or cut that makes the client ask for
 * them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  consent,
  dialog,
  identityForm as form,
  loginPanel as login,
  loginButton,
  openPage,
  openPhone,
  overlay,
} from '../../tests/loginPage';
import type { Picture } from '../engine';
import { proto } from '../protocol';

const ageNotice = 'Canvas/AgeTipPopUp/PopUpView/View/Anim';
const terms = 'Canvas/JumpWebViewPopUp/PopUpView/View/Anim/Node/PopView';

vi.spyOn(console, 'warn').mockImplementation(() => {});
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
afterEach(() => {
  // Removes the global object of the phone, so that the next test can start as a browser.
  Reflect.deleteProperty(globalThis, 'androidHost');
  // Some tests reject a login on purpose, which logs '登陆失败:'. An error with any other first
  // argument fails the test.
  expect(errors.mock.calls.filter(([text]) => text !== '登陆失败:')).toEqual([]);
});

test('the client sends no request before the player has agreed to the terms', async () => {
  const { until, pass, tap, shown, store, server, agree, inHall, asked, halls, ...page } = await openPage();
  await until(consent);
  expect(page.find(`${consent}/agreeNode`).get(page.Sprite)?.grey).toBe(true);
  tap(`${consent}/agreeNode`);
  expect(shown(`${consent}/tipNode`)).toBe(true);
  // A lost connection must not lead to a request either as long as the consent is missing, so the
  // frames are checked after this cut.
  server.cut();
  await pass(3.1);
  expect(shown(`${consent}/tipNode`)).toBe(false);
  expect([server.frames, store.get('agreePrivaty')]).toEqual([[], null]);

  await agree();
  await inHall();
  // Gives late repeats five seconds to appear, so that the counts below prove that each request
  // went out just once.
  await pass(5);
  const once = [
    proto.ReqAutoLogin,
    proto.ReqConfmeConfig,
    proto.ReqNeedIdentity,
    proto.ReqGetUserInfo,
    proto.ReqScrollMsg,
  ];
  for (const request of once) expect(asked(request)).toHaveLength(1);
  expect(halls()).toBe(1);
});

test('refusing the terms ends the game without storing anything', async () => {
  const { until, tap, app, store, server, host } = await openPage(true);
  const ended = vi.fn();
  // Registered before the taps, because the refusal ends the game at once and the reason is passed
  // to this callback.
  app.onEnd(ended);
  await until(consent);
  tap(`${consent}/selectNode`);
  tap(`${consent}/rejectNode`);
  expect(ended.mock.calls).toEqual([['notAgreed']]);
  const events = host!.events.map(({ eventName }) => eventName);
  expect(events).toEqual(['b_first_show_agreement', 'b_click_cancel']);
  expect([server.frames, store.get('agreePrivaty')]).toEqual([[], null]);
});

test.each([
  ['login', proto.AckAutoLogin],
  ['real-name configuration', proto.AckConfmeConfig],
  ['identity check', proto.AckNeedIdentity],
  ['player information', proto.AckGetUserInfo],
])(
  'the player enters the hall even if the connection is lost before the %s reply arrives',
  async (_, answer) => {
    const { agree, inHall, pass, shown, server, halls } = await openPage();
    // The reply is lost and the connection breaks at the same point, so the client can only go on
    // by reconnecting and asking again.
    server.answer(answer, 'drop');
    server.cut(answer);
    await agree();
    await inHall();
    await pass(3);
    expect([halls(), shown(overlay)]).toEqual([1, false]);
    // Reconnecting must not leave a second account with an open session behind.
    expect(server.accounts.filter(account => account.session)).toHaveLength(1);
    // If the last frame were a login request, the start-up would have stopped there instead of
    // going on after the reconnect.
    expect(server.frames.at(-1)?.code).not.toBe(proto.ReqAutoLogin.code);
  },
);

test.each([
  ['user configuration', proto.AckUserConfig],
  ['login', proto.AckAutoLogin],
  ['real-name configuration', proto.AckConfmeConfig],
  ['identity check', proto.AckNeedIdentity],
  ['player information', proto.AckGetUserInfo],
])('the start-up continues even if the server does not send the %s reply', async (_, answer) => {
  // The user configuration is tested on a phone, where the sign of progress is the login button.
  // The other cases run in a browser and wait for the request for player information.
  const isPhone = answer === proto.AckUserConfig;
  const { agree, until, server, asked } = await openPage(isPhone);
  server.answer(answer, 'drop');
  server.answer(proto.AckConfmeConfig, { data: { ysdk_flag: true } });
  await agree();
  // A first request for player information proves that the start-up got past an earlier missing
  // reply. If the player information itself is missing, only a second request shows that the
  // client has not given up.
  const times = answer === proto.AckGetUserInfo ? 2 : 1;
  await until(isPhone ? loginButton : () => asked(proto.ReqGetUserInfo).length === times);
});

test('the client accepts a login reply that contains the user id as a number', async () => {
  const { agree, inHall, server, asked } = await openPage();
  server.answer(proto.AckAutoLogin, { data: { user_id: 10000001 } });
  await agree();
  await inHall();
  // The number 10000001 has to become the text '10000001' before it is encoded, because the header
  // carries the id as bytes.
  expect(asked(proto.ReqGetUserInfo)[0]?.header?.user_id).toEqual(new TextEncoder().encode('10000001'));
});

test('a second login while the hall is loading does not load the hall again', async () => {
  const { agree, until, inHall, pass, server, slowPictures, asked, halls } = await openPage();
  const { objectMgr } = await import('../framework');
  const { IAsscesLoadingProcesser } = await import('./interfaces');
  const progress = vi.spyOn(objectMgr.Single(IAsscesLoadingProcesser), 'Process');
  await until(consent);
  // Slow pictures keep the loading bar open long enough for the connection to be cut in the middle
  // of it.
  slowPictures();
  await agree();
  await until('Canvas/Loading');
  server.cut();
  await inHall();
  expect(progress).toHaveBeenLastCalledWith({ braRatio: 1, ratioText: 100 });
  await pass(5);
  // The cut causes a second login, hence two login requests. JumpToMain keeps only the latest
  // arrival while the hall loads, so the player information is requested once and the hall opens
  // once.
  expect([asked(proto.ReqAutoLogin).length, asked(proto.ReqGetUserInfo).length, halls()]).toEqual([2, 1, 1]);
});

test('after the last automatic retry, the player can still reconnect, even to a different server', async () => {
  const { agree, inHall, until, pass, tap, shown, server, asked, halls } = await openPage();
  const { objectMgr } = await import('../framework');
  const { INetConfig } = await import('../connection');
  await agree();
  await inHall();
  // Taken before the server goes offline, to check at the end that the same account has a session
  // again.
  const [player] = server.accounts;
  server.offline(true);
  await until(overlay);
  await until(dialog);
  await pass(30);
  expect(shown(overlay)).toBe(false);

  server.offline(false);
  // Prepared before the tap, so that the login after the manual reconnect sends the client on to
  // the second server.
  server.answer(proto.AckAutoLogin, { serverUrl: 'ws://second:87' });
  tap(`${dialog}/buttons/sureBtnNode`);
  await until(() => asked(proto.ReqGetUserInfo).length === 2);
  await pass(1);
  expect(objectMgr.Single(INetConfig).GetAddress()).toEqual({ ip: 'ws://second', port: 87 });
  expect([shown(overlay), shown(dialog), halls()]).toEqual([false, false, 1]);
  expect([server.accounts.length, player?.session !== undefined]).toEqual([1, true]);
});

test('on Android, players can log in with WeChat only after they have accepted the terms', async () => {
  const { tap, until, pass, shown, inHall, store, asked, server, host } = await openPhone();
  const { loginToken } = await import('./loginToken');
  tap('Canvas/LoadingBG/Corners/ageTip');
  await pass(0.3);
  expect(shown(ageNotice)).toBe(true);
  tap(`${ageNotice}/CloseBtn`);
  expect(shown(ageNotice)).toBe(false);
  await pass(0.4); // the game ignores double taps
  for (const title of ['用户协议', '隐私政策']) {
    tap(`${login}/readAndAgree/${title}`);
    await pass(0.3);
    expect(shown(`${terms}/Frame/Titles/${title}`)).toBe(true);
    tap(`${terms}/CloseBtn`);
    await pass(0.4);
  }
  // The checkbox is not ticked yet, so this tap opens the panel with the terms instead of starting
  // the login.
  tap(`${login}/loginBtn`);
  expect(shown(`${login}/readPanel`)).toBe(true);
  tap(`${login}/readPanel/alert_2/noAgreeBtn`);
  expect(host!.calls.map(({ method }) => method)).not.toContain('wxLogin');
  tap(`${login}/loginBtn`);
  // The first attempt fails with code 1. The toast joins code and message into
  // 'code1,message微信授权失败', and the overlay has to close so that the player can try again.
  server.answer(proto.AckWechatLogin, { json: '{"code":1,"message":"微信授权失败"}' });
  tap(`${login}/readPanel/alert_2/agreeBtn`);
  await until(() => asked(proto.ReqWechatLogin).length === 1);
  await pass(0.1);
  expect(shown(overlay)).toBe(false);
  expect(host!.calls).toContainEqual({ method: 'showToast', args: ['code1,message微信授权失败'] });
  tap(`${login}/readPanel/alert_2/noAgreeBtn`);
  // With the tick set, the next tap on the login button starts the login directly, without the
  // panel.
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await inHall();
  const [player] = server.accounts;
  expect(asked(proto.ReqWechatLogin)).toHaveLength(2);
  expect([store.get('userId'), loginToken.get()]).toEqual([`${player?.user_id}`, player?.token]);
  expect(store.get('token')).toBeNull(); // the token cannot be stored without IndexedDB, which Node.js lacks

  await pass(0.1);
  const user_id = `${player?.user_id}`;
  // What a single tap reports. It is expected twice below, once for the failed attempt and once
  // for the successful one, while the success events appear once.
  const attempt = [{ eventName: 'b_click_login_dialog' }, { eventName: 'start_registration', param: null }];
  // Leaves out events that start with 'u_' or end with '_game_page', in upper or lower case, and
  // compares the rest in order.
  expect(host!.events.filter(({ eventName }) => !/^u_|_game_page$/i.test(eventName))).toEqual([
    { eventName: 'b_first_show_agreement' },
    { eventName: 'b_click_enter' },
    { eventName: 'b_show_login_dialog' },
    ...attempt,
    ...attempt,
    { eventName: 'b_login_success' },
    { eventName: 'complete_registration', param: [{ user_id, code: '0' }] },
    { eventName: 'user_balance', param: [{ coin_balance: '100.5', user_id }] },
  ]);
});

test('the stored login survives a start at which its token cannot be read', async () => {
  const { agree, until, store } = await openPage(true);
  // The prefix marks the token as encrypted, but the rest cannot be decrypted. load() then only
  // warns, so the player sees the login panel while the stored text stays for a later start.
  const stored = { userId: '10000001', token: 'aes-gcm:unreadable' };
  for (const [key, value] of Object.entries(stored)) store.set(key, value);
  await agree();
  await until(loginButton);
  expect({ userId: store.get('userId'), token: store.get('token') }).toEqual(stored);
});

test('a late rejection of the old login does not affect a player who has logged in with WeChat', async () => {
  const { agree, inHall, pass, server, stage, storeLogin, tap, until } = await openPage(true);
  storeLogin();
  // Without accounts, the server no longer knows the stored login and has to reject it.
  server.accounts.length = 0;
  await agree();
  await until(loginButton);
  const transmit = server.transmit.bind(server);
  // Holds back replies to the automatic login for one second and sends the others without delay,
  // so that the rejection of the old login can arrive after the login with WeChat.
  server.transmit = (session, type, fields) => {
    setTimeout(() => transmit(session, type, fields), type.code === proto.AckAutoLogin.code ? 1000 : 0);
  };
  tap(loginButton);
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  server.cut();
  await inHall();
  // Waits longer than the delay of one second. A rejection that still counted would have brought
  // the player back to 'loadingScene'.
  await pass(2);
  expect(stage.sceneName).toBe('main');
});

test('the client logs in only once when it reconnects after a login with WeChat', async () => {
  const { asked, inHall, pass, server, tap } = await openPhone();
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await inHall();
  server.cut();
  await pass(2);
  // The login before the cut went out as ReqWechatLogin, so the reconnect accounts for the single
  // ReqAutoLogin.
  expect(asked(proto.ReqAutoLogin)).toHaveLength(1);
});

test.each(['', ', even if the connection breaks during the login'])(
  'a player who logs in with WeChat during a round returns to the table%s',
  async breaks => {
    const { tap, until, asked, server } = await openPhone();
    // In this case the first reply is lost together with the connection, and the table id has to
    // reach the player through the repeated login.
    if (breaks) {
      server.answer(proto.AckWechatLogin, 'drop');
      server.cut(proto.AckWechatLogin);
    }
    server.answer(proto.AckWechatLogin, { tableId: 'T1' });
    tap(`${login}/readAndAgree/Toggle`);
    tap(`${login}/loginBtn`);
    await until(() => asked(proto.ReqEnterRoom).length, 5);
  },
);

// The last value is the expected number of WeChat requests: one if the reply already brings the
// login, two if the client has to ask again at the second server.
test.each([
  ['contains the new login', {}, 1],
  ['contains no login', { json: '{"code":1,"message":""}' }, 2],
])('a login with WeChat goes on at another server if the reply %s', async (_, reply, times) => {
  const { tap, inHall, pass, shown, store, asked, server, host } = await openPhone();
  server.answer(proto.AckWechatLogin, { ...reply, serverUrl: 'ws://second:87' });
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await inHall();
  await pass(1);
  expect([asked(proto.ReqWechatLogin).length, shown(overlay)]).toEqual([times, false]);
  const [player] = server.accounts;
  expect([store.get('userId'), player?.session?.socket.origin]).toEqual([
    `${player?.user_id}`,
    'http://second:87',
  ]);
  // The success is reported once, even where two requests were needed.
  expect(host!.events.filter(({ eventName }) => eventName === 'b_login_success')).toHaveLength(1);
});

test('a browser keeps its new account if the login reply names another server', async () => {
  const { agree, inHall, server } = await openPage();
  server.answer(proto.AckAutoLogin, { serverUrl: 'ws://second:87' });
  await agree();
  await inHall();
  // A second account would mean that the client had dropped its new login while changing servers
  // and registered again.
  expect(server.accounts).toHaveLength(1);
});

test('the hall loads while the player reads the terms, and opens only when it has loaded completely', async () => {
  const { agree, inHall, until, pass, server, stage, prefab, part, picture, Sprite } = await openPage();
  const { scenes } = await import('../scenes');
  const [table, packet] = ['ui/table', 'ui/packet/back'].map(picture) as [Picture, Picture];
  // One picture sits inside the scene and the other is only listed beside it, so the test covers
  // both ways in which a scene names its pictures.
  const main = prefab({ children: [{ with: [part(Sprite, { picture: packet })] }] });
  stage.scenes({ ...scenes, main }, { main: [table] });
  const loads = [table, packet].map(each => vi.spyOn(each, 'load'));
  let arrive = () => {};
  loads[1]!.mockReturnValue(
    new Promise(done => {
      arrive = () => done(packet);
    }),
  );
  await until(consent);
  await pass(1);
  // Both pictures are requested before the consent, while the server has not received a single
  // frame.
  expect(loads.map(load => load.mock.calls.length)).toEqual([1, 1]);
  expect(server.frames).toEqual([]);
  await agree();
  await pass(5);
  // Five seconds after the consent the hall still waits, because one of its two pictures has not
  // arrived.
  expect(stage.sceneName).toBe('loadingScene');
  arrive();
  await inHall();
});

// The third value says how many login replies are spoilt, the fourth which user id is stored
// afterwards: the rejection keeps it, the empty replies end with its removal.
test.each([
  ['rejects the stored login', '{"code":12003,"message":""}', 2, '10000001'],
  ['sends only empty login replies', '', 4, null],
])('the login panel opens if the server %s', async (_, json, times, userId) => {
  const { tap, until, pass, shown, inHall, store, stage, server, halls } = await openPhone();
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await inHall();
  await pass(1);
  server.answer(proto.AckAutoLogin, { json }, times);
  // The player is already in the hall, so the cut is what makes the client log in again and meet
  // the prepared replies.
  server.cut();
  await until(() => stage.sceneName === 'loadingScene');
  await until(loginButton);
  await pass(2);
  expect([shown(loginButton), shown(overlay), store.get('userId')]).toEqual([true, false, userId]);
  tap(loginButton);
  // The login scene has been loaded anew, so the checkbox has to be ticked again.
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await inHall();
  expect(halls()).toBe(2);
});

test.each([
  ['the hall is loading', 'Canvas/Loading'],
  ['the real-name form is open', form],
])('the login panel closes, and opens again if the login is rejected while %s', async (_, shownThen) => {
  const { tap, until, pass, shown, stage, server, slowPictures } = await openPhone();
  slowPictures();
  const needsForm = shownThen === form;
  // With the flag set and need_verify at 1, the real-name form opens. Without the flag, the
  // start-up goes on to load the hall.
  server.answer(proto.AckConfmeConfig, { data: { ysdk_flag: needsForm } });
  server.answer(proto.AckNeedIdentity, { data: { need_verify: 1 } });
  tap(`${login}/readAndAgree/Toggle`);
  tap(`${login}/loginBtn`);
  await until(shownThen);
  expect(shown(login)).toBe(false);
  server.answer(proto.AckAutoLogin, { json: '{"code":12003,"message":""}' });
  server.cut();
  await pass(5);
  expect(stage.sceneName).toBe('loadingScene');
  // Of the three nodes only the login button may be left, so both the loading bar and the form
  // have to close after the rejection.
  expect([loginButton, 'Canvas/Loading', form].filter(shown)).toEqual([loginButton]);
  // The scene was never left here and the tick is still set. Another tap on the checkbox would
  // clear it and open the terms instead.
  tap(`${login}/loginBtn`);
  await until(() => stage.sceneName === 'main');
});

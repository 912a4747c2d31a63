/*
 * Runs the client against a scripted server and host, and checks that lost replies, dead
 * connections and refused logins still lead to the hall, the login panel or a dialog. A test opens
 * a page or a phone, scripts the failures, and then starts the login with `agree()` or with taps.
 * The failures have to be scripted before the step that provokes the reply. Scripted answers for
 * the same reply are used up in order, after which the server answers normally. Most expected
 * durations sit just below or above a time limit of the client, so a changed limit can break them.
 */
import { expect, test, vi } from 'vitest';
import {
  consent,
  dialog,
  identityForm,
  loginButton,
  loginPanel,
  openPage,
  openPhone,
} from '../../tests/loginPage';
import { proto } from '../protocol';

// Keeps messages about the provoked failures out of the test output. No test here checks them.
vi.spyOn(console, 'warn').mockImplementation(() => {});
vi.spyOn(console, 'error').mockImplementation(() => {});

/**
 * Serves as the answer to both `AckConfmeConfig` and `AckNeedIdentity`, so that the two replies
 * agree that the player has to verify their identity.
 */
const asksForIdentity = { data: { ysdk_flag: true, need_verify: true } };

test.each([
  ['never become ready', { ready: false }],
  ['do not supply the id of the phone', { id: null }],
])('a player with a stored login enters the hall even if the host services %s', async (_, script) => {
  const { agree, host, inHall, storeLogin } = await openPage(true);
  Object.assign(host!.script, script);
  storeLogin();
  await agree();
  await inHall();
});

test('after a reconnection, the client does not wait for the host services again', async () => {
  const { agree, asked, host, pass, server, stage, storeLogin, until } = await openPage(true);
  storeLogin();
  // With this confirmation lost, the client is still in the middle of its start-up when the
  // connection is cut.
  server.answer(proto.AckUserConfig, 'drop');
  await agree();
  await until(() => asked(proto.ReqUserConfig).length);
  // From here on, waiting for the host would take longer than the single second that the test
  // allows.
  host!.script.ready = false;
  server.cut();
  await pass(1);
  expect(stage.sceneName).toBe('main');
});

test.each([
  ['the connection is closed', 'offline'],
  ['the connection is dead', 'switchNetwork'],
])('the player needs only one authorisation if %s when WeChat returns the code', async (_, failure) => {
  const { host, inHall, pass, server, Socket, tap } = await openPhone();
  tap(`${loginPanel}/readAndAgree/Toggle`);
  tap(`${loginPanel}/loginBtn`);
  // Either failure happens after the tap and before the code arrives, so the client holds a code
  // that it cannot send yet.
  if (failure === 'offline') server.offline(true);
  else Socket.switchNetwork();
  await pass(2);
  server.offline(false);
  await inHall();
  // A second call would mean that the code was lost with the connection and the player had to
  // authorise again.
  expect(host!.calls.filter(({ method }) => method === 'wxLogin')).toHaveLength(1);
});

test('the client notices that the connection is dead while the login panel is open', async () => {
  const { asked, pass, Socket } = await openPhone();
  Socket.switchNetwork();
  await pass(65);
  // The first request belongs to the original connection. The second one proves that the client
  // has opened a new one.
  expect(asked(proto.ReqUserConfig)).toHaveLength(2);
});

test.each([
  ['is not JSON', '<html>502 Bad Gateway</html>'],
  ['has no code', '{"message":"no route"}'],
  ['has no token', '{"code":0,"data":{"user_id":"7"}}'],
])('the client logs in again at once if the login reply %s', async (_, json) => {
  const { agree, pass, server, stage, store, storeLogin } = await openPage(true);
  storeLogin();
  server.answer(proto.AckAutoLogin, { json });
  await agree();
  await pass(2);
  // The reply without a token names user 7. In the end, the stored id has to be that of the
  // server's own account.
  expect([stage.sceneName, store.get('userId')]).toEqual(['main', `${server.accounts[0]!.user_id}`]);

  server.answer(proto.AckAutoLogin, { json: '' }, 3);
  // The second half starts in the hall. The session is checked too, because the scene alone would
  // stay `main` even if the client never logged in again.
  server.cut();
  await pass(2);
  expect([stage.sceneName, server.accounts[0]!.session !== undefined]).toEqual(['main', true]);
});

/** Switches to another network when the next message of this type arrives. The client gets no close event. */
function switchNetworkAfter({ Socket }: Awaited<ReturnType<typeof openPage>>, reply: { code: number }) {
  Socket.onMessage = (direction, code) => {
    if (direction !== 'received' || code !== reply.code) return;
    // Removed before the switch, so that the same reply on the next connection does not kill that
    // one too.
    Socket.onMessage = () => {};
    Socket.switchNetwork();
  };
}

test('a player whose connection dies after the login still has to verify their identity', async () => {
  const page = await openPage();
  // Scripted twice, because the client asks again on its second connection. With one answer, the
  // form would not be required there.
  page.server.answer(proto.AckConfmeConfig, asksForIdentity, 2);
  page.server.answer(proto.AckNeedIdentity, asksForIdentity, 2);
  switchNetworkAfter(page, proto.AckAutoLogin);
  await page.agree();
  await page.until(identityForm);
});

test("a player whose connection dies before the hall opens gets the player's data", async () => {
  const page = await openPage();
  switchNetworkAfter(page, proto.AckConfmeConfig);
  await page.agree();
  await page.until(() => page.asked(proto.ReqGetUserInfo).length);
});

test("a missing reply with the player's data does not interrupt the connection during a round", async () => {
  const { agree, asked, inHall, pass, server } = await openPage();
  const { objectMgr } = await import('../framework');
  const { IGameingBus } = await import('../table/round/interfaces');
  server.answer(proto.AckGetUserInfo, 'drop');
  await agree();
  await inHall();
  objectMgr.Single(IGameingBus).Run();
  await pass(16);
  // The lost request is repeated once, which makes two. A renewed connection would have added a
  // second `ReqAutoLogin`.
  expect([asked(proto.ReqGetUserInfo).length, asked(proto.ReqAutoLogin).length]).toEqual([2, 1]);
});

test('the player enters the hall if the real-name service does not reply on a second connection', async () => {
  const { agree, server, stage, until } = await openPage();
  // Two losses cover the first connection and the one that follows it, so the client has to go on
  // without this reply.
  server.answer(proto.AckConfmeConfig, 'drop', 2);
  await agree();
  await until(() => stage.sceneName === 'main', 35);
});

test('the connection stays open if the server has replied only to a repeated login request', async () => {
  const { asked, inHall, pass, server, tap } = await openPhone();
  // The server answers only the second of two login requests, so the first one stays without a
  // reply.
  server.answer(proto.AckWechatLogin, 'drop');
  tap(`${loginPanel}/readAndAgree/Toggle`);
  tap(`${loginPanel}/loginBtn`);
  await pass(11); // the overlay blocks touches at first
  tap(`${loginPanel}/loginBtn`);
  await inHall();
  await pass(16);
  // A new connection would log in with `ReqAutoLogin`, so an empty list shows that the first one
  // is still in use.
  expect(asked(proto.ReqAutoLogin)).toEqual([]);
});

test('a player who reconnects in the hall does not wait long for the real-name service', async () => {
  const { agree, asked, inHall, server, until } = await openPage();
  await agree();
  await inHall();
  server.answer(proto.AckConfmeConfig, 'drop');
  server.cut();
  // The first request was sent on the way into the hall. The second has to follow within 4 seconds
  // although the reply before it is missing.
  await until(() => asked(proto.ReqGetUserInfo).length === 2, 4);
});

test('time in the background does not count towards the timeout of a reply', async () => {
  const { agree, app, asked, inHall, pass, server } = await openPage();
  server.answer(proto.AckAutoLogin, 'drop');
  await agree();
  app.hide();
  await pass(59);
  app.show();
  // 59 hidden and 14 visible seconds add up to 73, but only the 14 may count, which is too short
  // for a timeout.
  await pass(14);
  expect(asked(proto.ReqAutoLogin)).toHaveLength(1);
  await inHall();
});

test('an open identity form stays open if the real-name service stops replying', async () => {
  const { agree, pass, server, shown, until } = await openPage();
  server.answer(proto.AckConfmeConfig, asksForIdentity);
  server.answer(proto.AckNeedIdentity, asksForIdentity);
  // The first answer opens the form, and the next two are lost after the connection has been cut.
  server.answer(proto.AckConfmeConfig, 'drop', 2);
  await agree();
  await until(identityForm);
  server.cut();
  await pass(35);
  expect(shown(identityForm)).toBe(true);
});

test.each([
  ['does not confirm the device data', proto.AckUserConfig, 'drop'],
  ['does not reply to the login', proto.AckAutoLogin, 'drop'],
  ['asks to log in later', proto.AckAutoLogin, { json: '{"code":12101,"message":""}' }],
] as const)('a dialog lets the player try again if the server repeatedly %s', async (_, reply, answer) => {
  const { agree, inHall, server, storeLogin, tap, until } = await openPage(true);
  storeLogin();
  // Three failures match `MAX.lostReplies`: after the first and second, 1 % 3 and 2 % 3 are not 0
  // and the client reconnects; after the third, 3 % 3 is 0 and the dialog appears.
  server.answer(reply, answer, 3);
  await agree();
  await until(`${dialog}/buttons/sureBtnNode`, 50);
  tap(`${dialog}/buttons/sureBtnNode`);
  await inHall();
});

test('no dialog appears if the server has replied to a login between three lost replies', async () => {
  const { agree, inHall, pass, server, shown } = await openPage();
  server.answer(proto.AckAutoLogin, 'drop', 2);
  await agree();
  await pass(20);
  await inHall();
  // Two replies were lost before the login and this is the third. Unless the success in between
  // resets the count, the dialog would appear now.
  server.answer(proto.AckAutoLogin, 'drop');
  server.cut();
  await pass(17);
  expect([shown(dialog), server.accounts.some(({ session }) => session)]).toEqual([false, true]);
});

test('a dialog lets the player try again if the server closes each connection after the login', async () => {
  const { agree, asked, server, until } = await openPage();
  // Bound because the method is replaced on the next line and the replacement still calls the
  // original for all other messages.
  const transmit = server.transmit.bind(server);
  server.transmit = (session, type, fields) => {
    if (type.code === proto.AckConfmeConfig.code) server.cut();
    else transmit(session, type, fields);
  };
  await agree();
  await until(`${dialog}/buttons/sureBtnNode`);
  // Each reopening within 5 seconds counts as short. The seventh opening is the sixth short one
  // and brings up the dialog, so fewer than ten logins are sent.
  expect(asked(proto.ReqAutoLogin).length).toBeLessThan(10);
});

test.each([
  ['the login with WeChat', false],
  ['a stored login that the server then rejects', true],
])('the error message about %s does not cover the login panel for long', async (_, isStored) => {
  const { agree, pass, server, shown, storeLogin, tap, until } = isStored
    ? await openPage(true)
    : await openPhone();
  for (const reply of [proto.AckAutoLogin, proto.AckWechatLogin])
    server.answer(reply, { json: '{"code":12101,"message":""}' });
  // For a stored login, this answer follows the one from the loop: the server first postpones the
  // login and then rejects it.
  server.answer(proto.AckAutoLogin, { json: '{"code":12003,"message":""}' });
  if (isStored) {
    storeLogin();
    await agree();
  } else {
    tap(`${loginPanel}/readAndAgree/Toggle`);
    tap(`${loginPanel}/loginBtn`);
  }
  await until(dialog);
  await pass(16);
  expect([dialog, loginButton].map(shown)).toEqual([false, true]);
});

test('the error message about a login disappears when a later login succeeds', async () => {
  const { agree, inHall, pass, server, shown, until } = await openPage();
  server.answer(proto.AckAutoLogin, { json: '{"code":12101,"message":""}' });
  await agree();
  await until(dialog);
  await inHall();
  await pass(1);
  expect(shown(dialog)).toBe(false);
});

test('the hall opens even if its images do not load, but not because of time in the background', async () => {
  const { agree, app, inHall, pass, Picture, stage, until } = await openPage();
  await until(consent);
  // Replaced only once the consent panel is visible, so that just the images requested later never
  // finish loading.
  vi.spyOn(Picture.prototype, 'load').mockReturnValue(new Promise(() => {}));
  await agree();
  await pass(1);
  app.hide();
  await pass(30);
  app.show();
  await pass(14);
  // Only 1 + 14 seconds were visible, so the client is still waiting. Counting the 30 hidden
  // seconds would have opened the hall already.
  expect(stage.sceneName).toBe('loadingScene');
  await inHall();
});

test('the client still waits for the id of the phone when the player returns from another app', async () => {
  const { agree, app, asked, host, pass, until } = await openPage(true);
  host!.script.id = null;
  await agree();
  app.hide();
  await pass(30);
  app.show();
  await pass(14);
  // No request yet means that the client is still waiting for the id. The last line checks that it
  // gives up in the end.
  expect(asked(proto.ReqUserConfig)).toEqual([]);
  await until(() => asked(proto.ReqUserConfig).length);
});

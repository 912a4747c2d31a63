/*
 * Checks how logins map connections to accounts, and what happens to the account and its earlier
 * connection afterwards. Several `ProtocolPlayer` connections share one core, so that a login on
 * one of them can push out another.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { ProtocolPlayer, utf8 } from '../tests/protocolPlayer';
import { createCore } from './core';
import { text } from './frames';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wechat = (phone: ProtocolPlayer, code: string) =>
  phone.ask(proto.ReqWechatLogin, { access_code: utf8(code) });

test('a player is recognised by the login token, the WeChat code or the connection', () => {
  const core = createCore();
  const browser = new ProtocolPlayer(core);
  const guest = browser.login();
  // The second login has no stored token either, but the connection already has an account, which
  // is used again without a kick.
  expect(browser.login()).toEqual(guest);
  expect(browser.all(proto.NotKick)).toEqual([]);

  const phone = new ProtocolPlayer(core);
  const stored = (token: string) => ({ header: { user_id: utf8(`${guest.user_id}`), token: utf8(token) } });
  // The mere presence of `black_box` marks the client as a phone. Without a matching token, a
  // phone gets code 12003 instead of a new account.
  const auto = (token: string) => phone.ask(proto.ReqAutoLogin, { ...stored(token), black_box: utf8('') });
  for (const wrong of ['0'.repeat(32), '']) expect(auto(wrong)).toMatchObject({ code: 12003 });
  expect(auto(guest.token).data).toEqual({ user_id: `${guest.user_id}`, token: guest.token });
  const reason = utf8('账号已在别处登录');
  expect(browser.last(proto.NotKick)).toMatchObject({ userId: browser.uid, code: 1, reason });
  // The kicked connection stays open, but it no longer has a session.
  expect([browser.open, browser.ask(proto.ReqTaskList, {}).code]).toEqual([true, 12003]);

  expect(wechat(phone, '')).toMatchObject({ code: 1 });
  const { data } = wechat(phone, 'wx-1');
  expect(data.user_id).toBe(guest.user_id + 1);
  phone.enter();
  // Switches accounts while the first one sits at a table. Returning to `wx-1` must find the same
  // account, and the reply must name that table so that the client can rejoin.
  expect(wechat(phone, 'wx-2').data.user_id).toBe(guest.user_id + 2);
  expect(wechat(phone, 'wx-1').data).toEqual(data);
  expect(text(phone.last(proto.AckWechatLogin).tableId)).toBe(phone.tableId);
  vi.advanceTimersByTime(5000);
  expect(phone.all(proto.NotStartGame)).toEqual([]); // the phone has not entered the table again
  // The accounts are in order of creation: guest, `wx-1`, `wx-2`. Only the one that logged in last
  // has a session.
  expect(core.accounts.map(({ session }) => session !== undefined)).toEqual([false, true, false]);
});

test('a player who deletes their account is logged out, and all other accounts remain', () => {
  const core = createCore();
  const phone = new ProtocolPlayer(core);
  // The third login returns to the first account, so the deletion affects the first of two entries
  // and not the newest.
  for (const code of ['wx-1', 'wx-2', 'wx-1']) wechat(phone, code);
  expect(phone.ask(proto.ReqLogOff, {}).code).toBe(0);
  expect(phone.ask(proto.ReqTaskList, {}).code).toBe(12003);
  expect(core.accounts.map(({ wechat }) => wechat)).toEqual(['wx-2']);
  // The same code now creates a new account, and its number continues after the two used before.
  expect(wechat(phone, 'wx-1').data.user_id).toBe(10000003);
});

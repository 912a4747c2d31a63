import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { ProtocolPlayer, utf8 } from '../tests/protocolPlayer';
import { createCore } from './core';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a player is recognised by the login token, the WeChat code or the connection', () => {
  const core = createCore();
  const browser = new ProtocolPlayer(core);
  const guest = browser.login();
  expect(browser.login()).toEqual(guest);

  const phone = new ProtocolPlayer(core);
  const stored = (token: string) => ({ header: { user_id: utf8(`${guest.user_id}`), token: utf8(token) } });
  const auto = (token: string) => phone.ask(proto.ReqAutoLogin, { ...stored(token), black_box: utf8('') });
  expect(auto('0'.repeat(32))).toMatchObject({ code: 12003 });
  expect(auto(guest.token).data).toEqual({ user_id: `${guest.user_id}`, token: guest.token });
  expect(browser.last(proto.NotKick)).toMatchObject({ userId: browser.uid, code: 1 });
  expect([browser.open, browser.ask(proto.ReqTaskList, {}).code]).toEqual([true, 12003]);

  const wechat = (code: string) => phone.ask(proto.ReqWechatLogin, { access_code: utf8(code) });
  expect(wechat('')).toMatchObject({ code: 1 });
  const { data } = wechat('wx-1');
  expect(data.user_id).toBe(guest.user_id + 1);
  expect(wechat('wx-1').data).toEqual(data);
  expect(phone.ask(proto.ReqLogOff, {}).code).toBe(0);
  expect(wechat('wx-1').data.user_id).toBe(guest.user_id + 2);
});

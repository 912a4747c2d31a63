/*
 * Exercises the login and phone services through `objectMgr`, against a simulated host that
 * records each call. Most login tests first run `IInitSdk.init`, which installs the callbacks, and
 * then wait so that the host's answers can arrive. `Send` captures what would go to the game
 * server, while `called` shows what reached the host. Setting `device.os` to 'browser' switches to
 * the fallback values.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { called, host, openServices, Send, wait } from '../../tests/hostServices';
import { IInitSdk } from '../account/interfaces';
import { device, display, store } from '../engine';
import { objectMgr } from '../framework';
import { IAdManager, ISdkEvent, ISdkLogin, PlatHelper, SdkLogin } from '.';
import { FakeHost } from './fakeHost';

beforeEach(openServices);

test('the client sends only one login request if the player starts the WeChat login twice', () => {
  objectMgr.Single(IInitSdk).init();
  // Gives the host time to deliver the HSD id, which the request below contains as 'hs-1'.
  wait(1000);
  host.script.code = 'wx-1';
  const login = objectMgr.Single(ISdkLogin);
  login.WxLogin();
  // Both calls happen before the first code arrives. Handling that code removes the listener, so a
  // second code finds none.
  login.WxLogin();
  wait(1000);
  const request = { access_code: 'wx-1', platform_name: 'android', black_box: 'td-1', bd_did: 'hs-1' };
  expect(Send.mock.calls.map(([, data]) => data)).toEqual([request]);
});

test('in a simulated phone, each browser is another WeChat user, and remains the same one after a reload', () => {
  objectMgr.Single(IInitSdk).init();
  wait(1000);
  const logIn = () => {
    // A new host stands for a reload of the page, while the storage stays the same.
    new FakeHost();
    objectMgr.Single(ISdkLogin).WxLogin();
    wait(1000);
    return Send.mock.lastCall?.[1].access_code;
  };
  const code = logIn();
  expect(logIn()).toBe(code);
  // With nothing found in the storage, the simulated phone has to take a new identity.
  vi.spyOn(store, 'get').mockReturnValue(null); // another browser has a storage of its own
  expect(logIn()).not.toBe(code);
});

test('the client logs in with empty strings if the host supplies null for the code and the id', () => {
  // `GetHSDid` reports the empty id as an error, which is expected here.
  vi.spyOn(console, 'error').mockReturnValue();
  Object.assign(host.script, { id: null, code: null }); // the test supplies them
  objectMgr.Single(IInitSdk).init();
  wait(1000);
  objectMgr.Single(ISdkLogin).WxLogin();
  // The id comes first, because the login request reads it as soon as the code arrives.
  for (const name of ['onHSDidCall', 'onGetWechatCode']) globalThis.callAndroid[name]!(null as never);
  expect(Send).toHaveBeenCalledWith(
    expect.anything(),
    expect.objectContaining({ access_code: '', bd_did: '' }),
  );
});

test("the client sends the player's data to the host only once", () => {
  const login = objectMgr.Single(ISdkLogin);
  login.SetUserInfo('7', '女', '2024-05-01 12:00:00');
  // Differs from the first call, to show that even new data is not sent.
  login.SetUserInfo('8', '男', '');
  expect(called('setUserInfo')).toEqual([
    ['{"user_id":"7","gender":"2","create_time":"2024-05-01 12:00:00"}'],
  ]);
});

test('the phone vibrates only while vibration is enabled', () => {
  const login = objectMgr.Single(ISdkLogin);
  login.PlayVibrator(10);
  login.CloseVibrator();
  login.PlayVibrator(20);
  login.OpenVibrator();
  login.PlayVibrator(30);
  // Each `PlayVibrator` cancels first, also the disabled one, hence three cancellations for two
  // vibrations.
  expect([called('setVibrator'), called('cancelVibrator').length]).toEqual([[['10'], ['30']], 3]);
});

test('customer service receives empty strings in place of missing player data', () => {
  objectMgr.Single(ISdkLogin).OpenKefu(undefined, 'http://avatar', undefined, '7');
  expect(called('openKefu')).toEqual([['', 'http://avatar', '', '7']]);
});

test('calls to the host application return fallback values in a browser', () => {
  device.os = 'browser';
  const login = objectMgr.Single(ISdkLogin);
  objectMgr.Single(IInitSdk).init();
  objectMgr.Single(ISdkEvent).reportData({ eventName: 'enter_game' });
  login.ShowToast('x');
  // The area ends at 40 + 1800 = 1840, and the visible height of 1920 leaves 80 for the status
  // bar.
  display.safe = { x: 0, y: 40, width: 1080, height: 1800 };
  expect(login.GetStatusBarHeight()).toBe(80);
  expect([login.GetVersionName(), login.GetChannelName(), login.GetHSDid(), login.GetScreenHeight()]).toEqual(
    ['1.0.0.0', '', '', 0],
  );
  expect(login.GetClientInfo()).toMatchObject({
    version_name: '1.0',
    device_id: 'd',
    sm_id: 'a',
    os_name: 'android',
  });
  expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual({
    cpm: 0,
    isApp: '',
    isClose: '',
    source: '',
    unitId: '',
  });
  // Neither the toast nor the reported event may reach the host from a browser.
  expect([host.calls, PlatHelper.isNotSupport]).toEqual([[], true]);
});

test('the host application can return numbers, booleans, strings and null', () => {
  const login = new SdkLogin();
  expect([
    login.getScreenWidth(),
    login.hasNotchInScreen(),
    login.isNetworkAvailable(),
    login.GetVersionCode(),
    login.GetDate(),
  ]).toEqual([1080, false, 1, 10204, '2024-05-01']);
  // Replaces every answer of the host with this text, to check how null and numbers become
  // strings.
  const result = vi.spyOn(host, 'callStatic').mockReturnValue('{"imei":null,"cpu_core_num":8}');
  expect(login.GetClientInfo()).toMatchObject({ imei: '', cpu_core_num: '8' });
  result.mockReturnValue(undefined); // what a web view turns null into
  expect([login.GetVersionCode(), login.GetDate()]).toEqual([0, '']);
});

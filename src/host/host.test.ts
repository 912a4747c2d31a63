import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { InitSdk } from '../account/hostStart';
import { IClinetLocalData, IInitNorvikUserConfig, IInitSdk } from '../account/interfaces';
import { IDelayRunner, INorvikHeader } from '../connection';
import { type Class, device, display } from '../engine';
import { NetMgr, objectMgr } from '../framework';
import {
  EventManager,
  IAdManager,
  ISdkEvent,
  ISdkLogin,
  NoneRewardAd,
  PlatHelper,
  RewardAdDecorater,
  SdkLogin,
} from '.';
import { FakeHost } from './fakeHost';

/**
 * Binds an interface to a class whose objects have only the given parts. A member that is not
 * listed is undefined, so code under test that starts to use another one needs it added here.
 */
function standIn<T>(type: Class<T>, parts: Partial<T>): void {
  class StandIn {
    constructor() {
      Object.assign(this, parts);
    }
  }
  objectMgr.BindInterfaceImpl(type, StandIn as never);
}

const send = vi.fn();
const configRequest = vi.fn();
let agreed: boolean;
let host: FakeHost;
/**
 * Lists the arguments of each call to one host method, in order; a call without arguments gives an
 * empty list.
 */
const called = (method: string) => host.calls.filter(call => call.method === method).map(call => call.args);
const wait = (ms: number) => vi.advanceTimersByTime(ms);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // The next `getInstance` creates an empty bus, so listeners from an earlier test no longer hear
  // the host.
  EventManager.destroy();
  agreed = true;
  vi.spyOn(NetMgr, 'GetNet').mockReturnValue({ Send: send } as never);
  standIn(IClinetLocalData, { getAgreePrivaty: () => agreed });
  standIn(IInitNorvikUserConfig, { send: configRequest });
  // Runs the function at once, so that no queue adds to the times that the tests count.
  standIn(IDelayRunner, { Enqueue: func => func() });
  standIn(INorvikHeader, { version_name: '1.0', device_id: 'd', channel_name: 'c', did: 'a' });
  objectMgr.BindInterfaceImpl(IInitSdk, InitSdk);
  objectMgr.BindInterfaceImpl(ISdkLogin, SdkLogin);
  // The constructor also sets `device.os` to `android`, which undoes the change that one test
  // makes to it.
  host = new FakeHost();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe('start of the services', () => {
  it('leads to one splash advertisement and one configuration request', () => {
    const sdk = objectMgr.Single(IInitSdk);
    sdk.init();
    sdk.init();
    // Both calls reach the host at once, but its answers come only when time passes.
    expect(called('initOtherSDK')).toHaveLength(2);
    wait(1000);
    // The host has answered twice and was asked twice for the id, yet the advertisement and the
    // configuration request each happen once.
    expect(called('loadSplashAd')).toEqual([[1, 0]]);
    expect(called('requestHSDid')).toHaveLength(2);
    expect(configRequest).toHaveBeenCalledTimes(1);
    expect(objectMgr.Single(ISdkLogin).GetHSDid()).toBe('hs-1');
    // Once the first round has ended, a new start leads to a new request.
    sdk.init();
    wait(1000);
    expect(configRequest).toHaveBeenCalledTimes(2);
  });

  it('shows no splash advertisement without consent', () => {
    agreed = false;
    objectMgr.Single(IInitSdk).init();
    wait(1000);
    expect(called('loadSplashAd')).toEqual([]);
    // Consent decides only about the advertisement; the configuration is requested all the same.
    expect(configRequest).toHaveBeenCalledTimes(1);
  });
});

describe('a rewarded video', () => {
  it.each([
    ['watched', [true], [true], []],
    ['skipped', [false], [false], [['跳过视频，领取奖励失败!']]],
    ['failed', [], [], [['广告异常,请稍后重试!']]],
  ] as const)('%s', (video, result, closed, toasts) => {
    // The host reads its script when the video is requested, so setting it after the setup is
    // early enough.
    host.script.video = video;
    objectMgr.Single(IInitSdk).init();
    const [onEnd, onClose, onShow] = [vi.fn(), vi.fn(), vi.fn()];
    const ad = new RewardAdDecorater();
    ad.onClose.Add(onClose);
    ad.onShow = onShow;
    ad.Show(onEnd);
    wait(1000);
    ad.Show(onEnd); // too early
    // Together with the second before, 4999 ms have passed since the first `Show`. The single
    // millisecond further down completes the 5000 after which the same object shows a video again.
    wait(3999);
    expect(called('showRewardVideoAd')).toEqual([['{"is_force":false,"params":null}']]);
    // `flat` joins the arguments of all calls, so a second call of `onEnd` would add an entry and
    // fail the test.
    expect(onEnd.mock.calls.flat()).toEqual(result);
    expect(onClose.mock.calls.flat()).toEqual(closed);
    // For a failed video, the host reports the error and nothing else: no opening, no end and no
    // closing.
    expect(onShow).toHaveBeenCalledTimes(video === 'failed' ? 0 : 1);
    expect(called('showToast')).toEqual(toasts);
    wait(1);
    ad.Show(onEnd);
    expect(called('showRewardVideoAd')).toHaveLength(2);
  });

  it('pays once, though an earlier login has waited for one in vain', () => {
    objectMgr.Single(IInitSdk).init();
    const [before, now] = [vi.fn(), vi.fn()];
    host.script.video = 'failed';
    new RewardAdDecorater().Show(before);
    wait(1000);
    host.script.video = 'watched';
    // A new object is not held back by the waiting time of the earlier one, which is only a second
    // old.
    new RewardAdDecorater().Show(now);
    wait(1000);
    // The first callback got no result from its failed video, and must not receive that of the
    // second.
    expect([before.mock.calls, now.mock.calls]).toEqual([[], [[true]]]);
  });

  it('leaves its figures for the claim', () => {
    objectMgr.Single(IInitSdk).init();
    new RewardAdDecorater().Show(() => {});
    wait(1000);
    // The host sends the cpm as the text '12.5', and it arrives here as a number.
    const figures = { cpm: 12.5, isApp: 'true', isClose: 'false', source: 't', unitId: 'u1' };
    expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(figures);
    vi.spyOn(console, 'warn').mockReturnValue();
    // Text that cannot be read must leave the earlier figures as they are.
    globalThis.callAndroid.onGetAdInfo('no JSON');
    expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(figures);
  });

  it('is granted without one while advertisements are off', () => {
    const onEnd = vi.fn();
    const ad = new RewardAdDecorater();
    ad.isUseAd = false;
    ad.Show(onEnd);
    // The reward comes with a delay, so a caller can finish its own work before `onEnd` runs.
    // `NoneRewardAd` below calls it at once.
    expect(onEnd).not.toHaveBeenCalled();
    wait(200);
    expect(onEnd).toHaveBeenCalledWith(true);
    new NoneRewardAd().Show(onEnd);
    expect(onEnd).toHaveBeenCalledTimes(2);
    expect(host.calls).toEqual([]);
  });
});

it('sends one login request for a WeChat code, however often it was asked for', () => {
  objectMgr.Single(IInitSdk).init();
  // Gives the id `hs-1` time to arrive, since the login request carries it as `bd_did`.
  wait(1000);
  const login = objectMgr.Single(ISdkLogin);
  login.WxLogin();
  login.WxLogin();
  wait(1000);
  const request = { access_code: 'wx-1', platform_name: 'android', black_box: 'td-1', bd_did: 'hs-1' };
  // Keeps only the second argument of `Send`, the data of the request.
  expect(send.mock.calls.map(([, data]) => data)).toEqual([request]);
});

it('reports the player once, and vibrates only when allowed', () => {
  const login = objectMgr.Single(ISdkLogin);
  login.SetUserInfo('7', '女', '2024-05-01 12:00:00');
  login.SetUserInfo('8', '男', '');
  // Only the first player is reported, and 女 reaches the host as the code 2.
  expect(called('setUserInfo')).toEqual([
    ['{"user_id":"7","gender":"2","create_time":"2024-05-01 12:00:00"}'],
  ]);
  login.PlayVibrator(30);
  login.CloseVibrator();
  // Vibration is switched off at this point, so only the first 30 reaches the host, as text.
  login.PlayVibrator(30);
  login.OpenVibrator();
  expect([called('setVibrator'), called('cancelVibrator').length]).toEqual([[['30']], 2]);
  // The host's method takes four strings, so a missing name or gender is sent as an empty one.
  login.OpenKefu(undefined, 'http://head', undefined, '7');
  expect(called('openKefu')).toEqual([['', 'http://head', '', '7']]);
});

it('reports events with exactly the parameters that are given', () => {
  const event = objectMgr.Single(ISdkEvent);
  event.startRegistration();
  // An empty level is left out of the parameters, whereas the code 0 of `cashOut` below is kept.
  event.successLevel('');
  event.gameLevel('-1', 't1');
  event.cashOut('0.3', 0, 'ok');
  // Without `param`, the key is absent from the JSON, because `JSON.stringify` drops undefined
  // values but writes null.
  event.reportData({ eventName: 'enter_game' });
  expect(host.calls.map(call => call.args[0])).toEqual([
    '{"eventName":"start_registration","param":null}',
    '{"eventName":"success_level","param":[{}]}',
    '{"eventName":"game_level","param":[{"level":"-1","level_id":"t1"}]}',
    '{"eventName":"cash_out","param":[{"amount":"0.3","code":0,"message":"ok"}]}',
    '{"eventName":"enter_game"}',
  ]);
});

it('answers for itself where there is no Android host', () => {
  device.os = 'browser';
  const login = objectMgr.Single(ISdkLogin);
  objectMgr.Single(IInitSdk).init();
  objectMgr.Single(ISdkEvent).reportData({ eventName: 'enter_game' });
  login.ShowToast('x');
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
  // Stays empty even if an earlier test has stored figures, because `getAdInfo` looks at the
  // platform first.
  expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual({
    cpm: 0,
    isApp: '',
    isClose: '',
    source: '',
    unitId: '',
  });
  // None of the calls above, not even the toast or the report, may reach the host.
  expect([host.calls, PlatHelper.isNotSupport]).toEqual([[], true]);
});

it('finds the methods behind the services that no feature uses yet', () => {
  const login = new SdkLogin();
  // The expected values are the fixed answers in the method table of `FakeHost`.
  expect([
    login.getScreenWidth(),
    login.hasNotchInScreen(),
    login.isNetworkAvailable(),
    login.GetVersionCode(),
    login.GetDate(),
  ]).toEqual([1080, false, 1, 10204, '2024-05-01']);
});

describe('the event bus', () => {
  it('knows a listener by callback and target', () => {
    const bus = EventManager.getInstance();
    const [a, b, heard] = [{}, {}, [] as unknown[]];
    function listener(this: unknown, data: unknown) {
      heard.push(this, data);
    }
    expect(bus.addEventListener('x', listener, a)).toBe(true);
    expect(bus.addEventListener('x', listener, a)).toBe(true);
    bus.addEventListener('x', listener); // any target will do
    bus.addEventListener('x', listener, b);
    bus.dispatchEvent('x', 1);
    expect(heard).toEqual([a, 1, b, 1]);
    // Removes only the earliest match, the one with `a`.
    bus.removeEventListener('x', listener);
    bus.dispatchEvent('x', 2);
    expect(heard.slice(4)).toEqual([b, 2]);
    bus.setEventListener('x', () => heard.push('only'));
    bus.dispatchEvent('x', 3);
    expect(heard.slice(6)).toEqual(['only']);
    vi.spyOn(console, 'warn').mockReturnValue();
    expect([bus.addEventListener('', listener), bus.addEventListener('x', undefined)]).toEqual([
      false,
      false,
    ]);
  });

  it('calls who was there when the event came', () => {
    const bus = EventManager.getInstance();
    const heard: string[] = [];
    const late = () => heard.push('late');
    const second = () => heard.push('second');
    const first = () => {
      heard.push('first');
      bus.removeEventListener('x', first);
      bus.removeEventListener('x', second);
      bus.addEventListener('x', late);
    };
    bus.addEventListener('x', first);
    bus.addEventListener('x', second);
    bus.dispatchEvent('x', undefined);
    // In this second round only `late` is still registered, so it adds the single last entry.
    bus.dispatchEvent('x', undefined);
    expect(heard).toEqual(['first', 'second', 'late']);
  });
});

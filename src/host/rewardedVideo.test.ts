/*
 * Runs `RewardAdDecorater` and `NoneRewardAd` against a simulated host, whose `script` decides how
 * long a video loads and lasts and how it ends. `wait` moves the time forward in milliseconds, so
 * the tests can stop just before and just after a limit. The host's answers travel through
 * `callAndroid` and the event bus to the advertisement object, and its callbacks show what the
 * game would see. The services are opened again before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { called, host, openServices, wait } from '../../tests/hostServices';
import { IInitSdk } from '../account/interfaces';
import { objectMgr } from '../framework';
import { IAdManager, NoneRewardAd, RewardAdDecorater } from '.';

beforeEach(openServices);

// Each row holds the outcome, the values passed to the caller, the values passed to `onClose`, and
// the toasts. After a failure the caller gets no result at all, not even false.
test.each([
  ['watched', [true], [true], []],
  ['skipped', [false], [false], [['跳过视频，领取奖励失败!']]],
  ['failed', [], [], [['广告异常,请稍后重试!']]],
] as const)('after a %s video, the caller receives the result %j', (video, result, closed, toasts) => {
  host.script.video = video;
  objectMgr.Single(IInitSdk).init();
  const [onEnd, onClose, onShow, onFail] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
  const ad = new RewardAdDecorater();
  ad.onClose.Add(onClose);
  ad.onFail.Add(onFail);
  ad.onShow = onShow;
  ad.Show(onEnd);
  wait(1000);
  ad.Show(onEnd); // ignored, because the first request was less than 5 s ago
  // The total is now 4999 ms, one short of the cooldown of 5 s.
  wait(3999);
  expect(called('showRewardVideoAd')).toEqual([['{"is_force":false,"params":null}']]);
  expect(onEnd.mock.calls.flat()).toEqual(result);
  expect(onClose.mock.calls.flat()).toEqual(closed);
  expect([onShow, onFail].map(({ mock }) => mock.calls.length)).toEqual(video === 'failed' ? [0, 1] : [1, 0]);
  expect([called('showToast'), ad.isPlaying]).toEqual([toasts, false]);
  // At 5000 ms the cooldown ends, so that the next request reaches the host.
  wait(1);
  ad.Show(onEnd);
  expect(called('showRewardVideoAd')).toHaveLength(2);
});

test('a video that does not open counts as failed after 20 s, and can then be requested again', () => {
  objectMgr.Single(IInitSdk).init();
  host.script.loads = 30;
  const ad = new RewardAdDecorater();
  const onFail = vi.fn();
  ad.onFail.Add(onFail);
  // The steps fall at 0, 19 and 20 s. At 19 s the cooldown is long over, and only the pending
  // video blocks the request.
  const requests = [0, 19, 1].map(seconds => {
    wait(seconds * 1000);
    // Must be read before `Show`, which starts a new wait and would make it true.
    const { isPlaying } = ad;
    ad.Show(() => {});
    return [isPlaying, called('showRewardVideoAd').length, onFail.mock.calls.length];
  });
  expect(requests).toEqual([
    [false, 1, 0],
    [true, 1, 0],
    [false, 2, 1],
  ]);
});

test('a video can last longer than the time limit for loading', () => {
  objectMgr.Single(IInitSdk).init();
  host.script.lasts = 30;
  const ad = new RewardAdDecorater();
  const [onEnd, onFail] = [vi.fn(), vi.fn()];
  ad.onFail.Add(onFail);
  ad.Show(onEnd);
  // The 20 s limit expires while the video hides the game, and is then ignored. The last second
  // leaves time for the delayed delivery.
  wait(31_000);
  expect([onEnd.mock.calls, onFail.mock.calls]).toEqual([[[true]], []]);
});

test('the player can watch another video when the host has reported the last result, or after 10 s', () => {
  objectMgr.Single(IInitSdk).init();
  Object.assign(host.script, { loads: 25, lasts: 30 }); // opens after the time limit for loading
  const callBack = host.callBack.bind(host);
  let reportResult = () => {};
  // Holds back the result, so that the test can choose when the host reports it. All other
  // messages pass through.
  host.callBack = (name, text) => {
    if (name === 'onVideoClose') reportResult = () => callBack(name, text);
    else callBack(name, text);
  };
  const ad = new RewardAdDecorater();
  const onEnd = vi.fn();
  // Tries to start a video and counts the requests so far; a refused attempt leaves the count
  // unchanged.
  const countVideos = () => {
    ad.Show(onEnd);
    return called('showRewardVideoAd').length;
  };
  ad.Show(onEnd);
  // The request fails at 20 s, the video opens at 25 s and starts a new wait, and the player
  // returns at 55 s. The result may then take until 65 s, so at 64 s the video is still pending.
  wait(64_000);
  expect([countVideos(), called('showToast')]).toEqual([1, [['视频处理中，请稍候!']]]);
  host.script.loads = 0;
  reportResult();
  wait(200);
  expect([onEnd.mock.calls, countVideos()]).toEqual([[[true]], 2]);
  // The second video starts at about 64 s and ends 30 s later. Its result is held back too, so the
  // 10 s run out between this check and the next one.
  wait(39_000);
  expect(countVideos()).toBe(2);
  wait(2000);
  expect(countVideos()).toBe(3);
});

test('a watched video does not grant the reward for an earlier video that has failed', () => {
  objectMgr.Single(IInitSdk).init();
  const [earlier, latest] = [vi.fn(), vi.fn()];
  host.script.video = 'failed';
  new RewardAdDecorater().Show(earlier);
  wait(1000);
  host.script.video = 'watched';
  // A second object is needed, because the cooldown of the first still runs after 1 s. The first
  // object keeps its callback after the failure, so only the replaced listener prevents a reward.
  new RewardAdDecorater().Show(latest);
  wait(1000);
  expect([earlier.mock.calls, latest.mock.calls]).toEqual([[], [[true]]]);
});

test('a video pays at most once, and only if the host reports that the player has watched it', () => {
  objectMgr.Single(IInitSdk).init();
  host.script.loads = 30; // the test closes the video
  const onEnd = vi.fn();
  new RewardAdDecorater().Show(onEnd);
  // The first report lacks `isReward` and counts as false. It also removes the listener, so the
  // second report changes nothing.
  for (const report of ['{"data":{}}', '{"data":{"isReward":true}}']) {
    globalThis.callAndroid.onVideoClose!(report);
    wait(1000);
  }
  expect(onEnd.mock.calls).toEqual([[false]]);
});

test('getAdInfo() returns the last valid advertisement data from the host', () => {
  objectMgr.Single(IInitSdk).init();
  new RewardAdDecorater().Show(() => {});
  wait(1000);
  const adInfo = { cpm: 12.5, isApp: 'true', isClose: 'false', source: 't', unitId: 'u1' };
  expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(adInfo);
  vi.spyOn(console, 'warn').mockReturnValue();
  // Text that cannot be read is dropped before the stored data is replaced.
  globalThis.callAndroid.onGetAdInfo!('no JSON');
  expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(adInfo);
});

test('players get rewards without a video while advertisements are disabled', () => {
  const onEnd = vi.fn();
  const ad = new RewardAdDecorater();
  ad.isUseAd = false;
  ad.Show(onEnd);
  ad.Show(onEnd); // ignored, because the first result has not been delivered yet
  expect(onEnd).not.toHaveBeenCalled();
  wait(200);
  expect(onEnd.mock.calls).toEqual([[true]]);
  const none = new NoneRewardAd();
  // The same function is both listener and callback, so that one `Show` adds two calls, without
  // any wait.
  none.onClose.Add(onEnd);
  none.Show(onEnd);
  expect(onEnd.mock.calls).toEqual([[true], [true], [true]]);
  expect(host.calls).toEqual([]);
});

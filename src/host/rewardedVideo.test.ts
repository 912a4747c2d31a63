import { beforeEach, describe, expect, test, vi } from 'vitest';
import { called, host, openServices, wait } from '../../tests/hostServices';
import { IInitSdk } from '../account/interfaces';
import { objectMgr } from '../framework';
import { IAdManager, NoneRewardAd, RewardAdDecorater } from '.';

beforeEach(openServices);

describe('a rewarded video', () => {
  test.each([
    ['watched', [true], [true], []],
    ['skipped', [false], [false], [['跳过视频，领取奖励失败!']]],
    ['failed', [], [], [['广告异常,请稍后重试!']]],
  ] as const)('%s', (video, result, closed, toasts) => {
    host.script.video = video;
    objectMgr.Single(IInitSdk).init();
    const [onEnd, onClose, onShow] = [vi.fn(), vi.fn(), vi.fn()];
    const ad = new RewardAdDecorater();
    ad.onClose.Add(onClose);
    ad.onShow = onShow;
    ad.Show(onEnd);
    wait(1000);
    ad.Show(onEnd); // too early
    wait(3999);
    expect(called('showRewardVideoAd')).toEqual([['{"is_force":false,"params":null}']]);
    expect(onEnd.mock.calls.flat()).toEqual(result);
    expect(onClose.mock.calls.flat()).toEqual(closed);
    expect(onShow).toHaveBeenCalledTimes(video === 'failed' ? 0 : 1);
    expect(called('showToast')).toEqual(toasts);
    wait(1);
    ad.Show(onEnd);
    expect(called('showRewardVideoAd')).toHaveLength(2);
  });

  test('pays once, though an earlier login has waited for one in vain', () => {
    objectMgr.Single(IInitSdk).init();
    const [before, now] = [vi.fn(), vi.fn()];
    host.script.video = 'failed';
    new RewardAdDecorater().Show(before);
    wait(1000);
    host.script.video = 'watched';
    new RewardAdDecorater().Show(now);
    wait(1000);
    expect([before.mock.calls, now.mock.calls]).toEqual([[], [[true]]]);
  });

  test('leaves its figures for the claim', () => {
    objectMgr.Single(IInitSdk).init();
    new RewardAdDecorater().Show(() => {});
    wait(1000);
    const figures = { cpm: 12.5, isApp: 'true', isClose: 'false', source: 't', unitId: 'u1' };
    expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(figures);
    vi.spyOn(console, 'warn').mockReturnValue();
    globalThis.callAndroid.onGetAdInfo!('no JSON');
    expect(objectMgr.Single(IAdManager).getAdInfo()).toEqual(figures);
  });

  test('is granted without one while advertisements are off', () => {
    const onEnd = vi.fn();
    const ad = new RewardAdDecorater();
    ad.isUseAd = false;
    ad.Show(onEnd);
    expect(onEnd).not.toHaveBeenCalled();
    wait(200);
    expect(onEnd).toHaveBeenCalledWith(true);
    new NoneRewardAd().Show(onEnd);
    expect(onEnd).toHaveBeenCalledTimes(2);
    expect(host.calls).toEqual([]);
  });
});

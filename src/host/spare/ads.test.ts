/*
 * Compares the arguments that banner, image and full-screen advertisements pass to a simulated
 * host, in the order of the calls.
 */
import { expect, test } from 'vitest';
import { objectMgr } from '../../framework';
import { IBannerAd, IImgAd, IInsertAd } from '..';
import { FakeHost } from '../fakeHost';
import './ads';

test('the host receives the right arguments for each type of advertisement', () => {
  // Has to exist before the calls, because it records them.
  const host = new FakeHost();
  const banner = objectMgr.Single(IBannerAd);
  banner.PreLoad();
  banner.Show();
  objectMgr.Single(IImgAd).Show();
  objectMgr.Single(IInsertAd).Show();
  expect(host.calls.map(call => call.args)).toEqual([[500, 500], [0, 0, 500, 500, 5000, 500], [0], []]);
});

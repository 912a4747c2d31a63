/*
 * Encodes the same request twice, with advertisements off and then on, and compares the bytes.
 * Fakes replace the advertisement services, so the values are fixed.
 */
import { expect, test } from 'vitest';
import { bindFake } from '../../../tests/bindFake';
import { hex } from '../../../tests/bytes';
import { objectMgr } from '../../framework';
import { IAdManager, IRewardAd } from '../../host';
import { proto } from '../../protocol';
import { IVideoAdInfoSeter } from './interfaces';
import './watchedAd';

const ads = bindFake(IRewardAd, { isUseAd: false });
bindFake(IAdManager, {
  getAdInfo: () => ({ cpm: 1.5, isApp: 'true', isClose: 'no', source: 's', unitId: 'u' }),
});

test('a reward request contains the advertisement data only if `isUseAd` is true', () => {
  const request = new proto.ReqReceiveTask();
  const stamped = () => {
    objectMgr.Single(IVideoAdInfoSeter).Set(request);
    return hex(proto.ReqReceiveTask.encode(request).finish());
  };
  // Without advertisement data the number is zero and each text field is still written, with
  // length 0. With it, `75` is the `u` of the unit and `6e6f` is `no`.
  expect(stamped()).toBe('190000000000000000' + '2200' + '2a00' + '3200' + '3a00');
  ads.isUseAd = true;
  expect(stamped()).toBe('19000000000000f83f' + '220175' + '2a0173' + '32026e6f' + '3a0474727565');
});

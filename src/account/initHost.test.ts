/*
 * Checks what repeated initialisation and missing consent change in the calls to the host and in
 * the device data sent to the server.
 */
import { beforeEach, expect, test } from 'vitest';
import { called, configRequest, host, openServices, player, wait } from '../../tests/hostServices';
import { objectMgr } from '../framework';
import { ISdkLogin } from '../host';
import { IInitSdk } from './interfaces';

beforeEach(openServices);

test('initialising the host application twice in a row sends the device data only once', () => {
  const sdk = objectMgr.Single(IInitSdk);
  sdk.init();
  sdk.init();
  expect(called('initOtherSDK')).toHaveLength(2);
  wait(1000);
  expect(called('loadSplashAd')).toEqual([[1, 0]]);
  expect(called('requestHSDid')).toHaveLength(2);
  // Both calls precede the id, so its first arrival sends the data and removes the listener; the
  // second reply sends nothing.
  expect(configRequest).toHaveBeenCalledTimes(1);
  expect(objectMgr.Single(ISdkLogin).GetHSDid()).toBe('hs-1');
  host.script.id = ''; // this time, the service has no id
  sdk.init();
  wait(1000);
  // Once the id has arrived, init sends the data directly, raising the count from 1 to 2.
  expect(configRequest).toHaveBeenCalledTimes(2);
  expect(objectMgr.Single(ISdkLogin).GetHSDid()).toBe('hs-1');
});

test('the splash advertisement is shown only to players who have agreed to the terms', () => {
  player.agreed = false;
  objectMgr.Single(IInitSdk).init();
  wait(1000);
  expect(called('loadSplashAd')).toEqual([]);
  expect(configRequest).toHaveBeenCalledTimes(1);
});

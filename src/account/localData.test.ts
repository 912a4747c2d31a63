/*
 * Checks the defaults and the deletion rules of the local data, with a second init() in place of a
 * later start.
 */
import { expect, test } from 'vitest';
import { store } from '../engine';
import { ClinetLocalData } from './localData';

test("all settings are on at the first start, and later starts keep the player's choices", () => {
  const data = new ClinetLocalData();
  const settingsNow = () => [
    data.getIsPlayMiusc(),
    data.getIsSoundEffect(),
    data.getIsVibrator(),
    data.getIsBarrage(),
  ];
  data.init();
  expect(settingsNow()).toEqual([true, true, true, true]);
  data.setIsSoundEffect(false);
  // Only the exact text 'true' counts as on, so 'TRUE' has to read as off, and the second init()
  // must not reset it.
  store.set('isBarrage', 'TRUE');
  data.init();
  expect(settingsNow()).toEqual([true, false, true, false]);
});

test('deleting the stored login does not delete the consent to the terms', () => {
  const data = new ClinetLocalData();
  data.setUserId('7');
  data.setToken('secret');
  data.setAgreePrivaty(true);
  data.clearUserIdTokenData();
  expect([data.getUserId(), data.getToken(), data.getAgreePrivaty()]).toEqual([null, null, true]);
  // This call also removes the consent, and a missing entry reads as false.
  data.clearLoginData();
  expect(data.getAgreePrivaty()).toBe(false);
});

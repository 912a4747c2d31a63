/*
 * Checks the text made from an amount: two decimals by default, a kept minus sign, and exact ties
 * such as 0.125 rounded up.
 */
import { expect, test } from 'vitest';
import { IMoneyFormator } from './interfaces';
import './moneyFormat';
import { objectMgr } from '../../framework';

test.each([
  [546.73, undefined, '546.73元'],
  [1.5, undefined, '1.50元'],
  [0.125, undefined, '0.13元'],
  [-1, undefined, '-1.00元'],
  [30, 0, '30元'],
  [2.5, 0, '3元'],
])('%d yuan (decimals: %s) is displayed as %s', (money, decimals, shows) => {
  expect(objectMgr.Single(IMoneyFormator).format(money, decimals)).toBe(shows);
});

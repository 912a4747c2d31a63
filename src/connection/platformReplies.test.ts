/*
 * Pins down which platform replies yield data and which values count as numbers.
 */
import { expect, test } from 'vitest';
import { objectMgr } from '../framework';
import { IJson, maybeNumber, numberOf } from '.';

// `Number(null)` is 0, so a null code would look like success without its own check.
test.each([
  ['{"code":0,"data":{"a":1}}', { a: 1 }],
  ['{"code":"0","data":2}', 2],
  ['{"code":0}', undefined],
  ['{"code":12003,"data":2}', undefined],
  ['{"code":null,"data":2}', undefined],
  ['{"data":2}', undefined],
  ['null', undefined],
  ['', undefined],
])('Parse(%j) returns %j', (text, data) => {
  expect(objectMgr.Single(IJson).Parse(text)).toEqual(data);
});

test('maybeNumber() accepts only numbers and numeric strings', () => {
  expect(['12.5', 3, 0].map(maybeNumber)).toEqual([12.5, 3, 0]);
  // `Number('')` and `Number(' ')` are 0, so blank strings must be rejected before the conversion.
  for (const value of ['', ' ', 'x', null, undefined, {}, Number.NaN])
    expect([maybeNumber(value), numberOf(value)]).toEqual([undefined, 0]);
});

import { expect, test } from 'vitest';
import { objectMgr } from '../framework';
import { IJson } from '.';

test.each([
  ['{"code":0,"data":{"a":1}}', { a: 1 }],
  ['{"code":"0","data":2}', 2],
  ['{"code":0}', undefined],
  ['{"code":12003,"data":2}', undefined],
  ['{"code":null,"data":2}', undefined],
  ['{"data":2}', undefined],
  ['', undefined],
])('Parse(%j) returns %j', (text, data) => {
  expect(objectMgr.Single(IJson).Parse(text)).toEqual(data);
});

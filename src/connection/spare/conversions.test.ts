/*
 * Checks that `Value` decodes bytes to text, turns a numeric string into a number, and treats null
 * like a missing field.
 */
import { expect, test } from 'vitest';
import { ToBytes } from '../conversions';
import { Value } from './conversions';

test('Value() returns "" for a missing text field and 0 for a missing number', () => {
  const message = { name: ToBytes('Ann'), uid: '12', gone: null };
  expect(['name', 'gone', 'none'].map(field => Value(String, message, field))).toEqual(['Ann', '', '']);
  expect(['uid', 'gone', 'none'].map(field => Value(Number, message, field))).toEqual([12, 0, 0]);
});

/*
 * Checks that `FormatText` fills in the original text and inserts the value literally.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Label } from '../engine';
import { FormatText } from '.';

beforeEach(emptyScene);

test('a numbered placeholder in a label is replaced with a value', () => {
  const money = add(child('Money'), Label, { text: '-{0} {0}' });
  const format = money.node.add(FormatText);
  format.setString(0, '1.50元');
  // A plain string replacement would expand `$&` to the matched "{0}".
  format.setString(0, '$& 2.00元');
  expect(money.text).toBe('-$& 2.00元 {0}');
});

import { expect, test } from 'vitest';
import { classify, hold } from '../../tests/ruleCards';
import { DDZRule } from '.';

// The columns are the selected cards, the play to beat, and whether the selected cards beat this play. T is
// the ten; s and b are the small and the big joker.
test.each([
  ['3', '', true],
  ['sb', '', true],
  ['', '', false],
  ['34', '', false],
  ['sb', '2222', true],
  ['2222', 'sb', false],
  ['5555', '4444', true],
  ['4444', '5555', false],
  ['3333', '44445566', true],
  ['3333', '33344455', true],
  ['44445566', '3333', false],
  ['555566', '444478', true],
  ['55556677', '444478', false],
  ['45678', '34567', true],
  ['456789', '34567', false],
  ['4443', '333A', true],
  ['2', 'A', true],
  ['s', '2', true],
  ['b', 's', true],
  ['22', 'AA', true],
  ['222', 'AAA', true],
  ['3', '4444sb', true],
  ['44445555', '33344478', true],
])('"%s" beats "%s": %s', (selection, last, allowed) => {
  expect(DDZRule.checkTakeCard2(hold(selection), classify(last))).toBe(allowed);
});

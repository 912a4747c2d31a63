/*
 * Tests the name and identity number checks of the form without opening it. One edit box serves
 * all cases, because a checker reads the box's text only when asked.
 */
import { expect, test, vi } from 'vitest';
import { EditBox, SceneNode } from '../engine';
import { IdentityCkecker, NameChecker } from './realNameForm';

const box = new SceneNode().add(EditBox);

// The limit is 20 characters, hence the cases with 20 and 21. Spaces and Latin letters are
// refused, the separator dot is allowed.
test.each([
  ['', false],
  ['王小二', true],
  ['阿依古丽·买买提', true],
  ['王 小二', false],
  ['Wang', false],
  ['王'.repeat(20), true],
  ['王'.repeat(21), false],
])('name "%s" is valid: %s', (name, isValid) => {
  box.text = name;
  expect(new NameChecker(box).isVailed()).toBe(isValid);
});

// In the first number the weighted sum of 17 digits is 250; 250 % 11 is 8, and position 8 of
// '10X98765432' is 4, its last character.
test.each([
  ['110101199003077774', true],
  ['110101199003070011', true],
  ['110101199003070070', true],
  ['110101199003077775', false], // wrong check character
  ['110101199003077747', false], // two digits swapped
  ['11010520000229003X', true],
  ['11010520000229003x', true],
  ['110105190002290033', false], // 1900 was not a leap year
  ['110105199004310035', false],
  ['830000199003077771', true], // residence permit for people from Taiwan
  ['160105199004300039', false], // no such region
  ['110105199013300031', false],
  ['110105189912310023', false],
  ['110105202701010032', true], // born today
  ['110105202701020038', false], // born tomorrow
  ['110101199003077774 ', false],
  ['11010119900307777', false],
])('identity number "%s" is valid: %s', (id, isValid) => {
  // The clock stands at noon on 1 January 2027. A birthday counts from midnight, so that day is
  // already past and the next is not.
  vi.useFakeTimers({ now: new Date(2027, 0, 1, 12) });
  box.text = id;
  expect(new IdentityCkecker(box).isVailed()).toBe(isValid);
  vi.useRealTimers();
});

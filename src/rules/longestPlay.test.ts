/*
 * Checks which part of a selection is kept as the longest play, with one letter per card in both
 * columns.
 */
import { expect, test } from 'vitest';
import { cards, faces } from '../../tests/ruleCards';
import { RuleCardTip } from '.';

// Columns: the selected cards; the longest play that they contain.
test.each([
  ['34567899', '3456789'],
  ['33344456', '33344456'],
  ['33344445', '33344445'],
  ['3334445566', '3334445566'],
  ['33344477799', '3334447799'],
  ['33344455567', '333444555'],
  ['3334447777', '3334447777'],
  ['44447777', '44447777'],
  ['3333sb', '3333sb'],
  ['333344', '333344'],
  ['33335', '3333'],
  ['33395', '3335'],
  ['333sb', '333s'],
  ['222A', '222A'],
  ['3344sb', 'sb'],
  ['JQKA3', '3'],
  ['TJQKA2', 'TJQKA'],
  ['345679TJQK', '34567'],
  ['33344455566677789', '333444555666777'],
  ['b', ''],
  ['', ''],
])('the longest play in "%s" is "%s"', (text, longest) => {
  // The result holds positions in the selection, so it is mapped back to cards; 33344477799 drops
  // only its last 7.
  const selected = cards(text);
  expect(faces(RuleCardTip.ProcessSelectCard(selected).map(position => selected[position]!))).toBe(longest);
});

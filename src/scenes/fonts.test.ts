/*
 * Compares the characters drawn on the home panel with the set listed for the start fonts.
 */
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { enterHall, pass } from '../../tests/world';
import { Label } from '../engine';
import { find } from '../engine/drive';

test('the fonts that load first contain all characters of the home panel', async () => {
  const { characters } = await import(resolve('assets/usage.mjs'));
  await enterHall();
  await pass(1);
  const texts = find('GameCanvas_used/View')
    .getAllBelow(Label)
    .flatMap(label => (label.node.shown ? label.text : []));
  // Without this minimum, an empty list of labels would pass the next check.
  expect(texts.length).toBeGreaterThan(10);
  expect([...texts.join('')].filter(c => c > ' ' && !characters.text.start.includes(c))).toEqual([]);
});

/*
 * Checks the table of easing names and the lookup through a step's node.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Easings, easingName, easingOf, ScaleAnimView } from '.';

beforeEach(emptyScene);

test('easings are selected by number', () => {
  const steps = child('Steps');
  // A numeric enum's values also include its numbers; 44 entries show that only names remain.
  expect([easingName.length, easingName[4], easingName[43]]).toEqual([44, 'quadIn', 'bounceOutIn']);
  expect(easingOf(add(steps, ScaleAnimView, {}))).toBe('linear');
  add(steps, Easings, { easing: 41 });
  expect(easingOf(add(steps, ScaleAnimView, {}))).toBe('bounceOut');
});

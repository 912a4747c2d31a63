/*
 * Checks that the seats start out transparent, fade in, and can be cleared in the middle of the
 * fade.
 */
import { beforeEach, expect, test } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { AlphaAnimView } from '../../toolkit';
import { IPlayerBus } from './interfaces';

beforeEach(openHall);

test('seats disappear immediately, even while they are fading in', async () => {
  const bus = objectMgr.Single(IPlayerBus);
  const alphas = () => seats.map(seat => find(`${seat}/PlayerView`).get(AlphaAnimView)!.alpha);
  expect(alphas()).toEqual([0, 0, 0]);
  bus.Show();
  // Half of the fade.
  await pass(0.15);
  expect(alphas()[1]).toBeCloseTo(0.5);
  bus.Clear();
  // Longer than the rest of the fade, so an animation that was still running would have raised the
  // alpha again.
  await pass(0.4);
  expect(alphas()).toEqual([0, 0, 0]);
});

/*
 * Builds the effect on its own, plays it and follows the pieces until they are destroyed. The
 * state bus first reports the table state, because that state decides which pair of balances the
 * pieces head for. The test therefore expects landings at the table's markers and not at those of
 * the hall.
 */
import { beforeEach, expect, test } from 'vitest';
import { openHall, pass } from '../../../../tests/client';
import { build } from '../../../engine';
import { find } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { GainFlyEffect } from '../../../scenes/spare/flyingRewards';
import { AppUIType, IAppUI } from '../../../table/round/interfaces';
import { IStateViewBus } from '../../../toolkit';
import { RewardType } from '../interfaces';
import { IFlayGainItemAni } from './interfaces';

const { RedEnvelope, Lngots } = RewardType;

beforeEach(openHall);

test('cash and gold fly to the balances on the current screen', async () => {
  const effect = build(GainFlyEffect);
  find('HallCanvas-used').addChild(effect);
  await pass(0.05);
  const ends = new Set<string>();
  objectMgr.Single(IStateViewBus).SetState(IAppUI, { state: AppUIType.Game });
  objectMgr.Single(IFlayGainItemAni).playCoinFlyAnim([RedEnvelope, Lngots], 7);
  // The pieces are appended after the first five children. With two types, every even `k` takes
  // the second type, so 7 pieces are 4 gold and 3 cash.
  const pieces = effect.children.slice(5);
  expect(pieces.map(({ name }) => name).sort()).toEqual([
    ...Array(3).fill('GainFlayCoinView'),
    ...Array(4).fill('GainFlayGoldView'),
  ]);
  // A piece that dies during a frame has just landed, so its last position is the end of its
  // flight.
  for (let t = 0; t < 1.2; t += 1 / 60) {
    const before = pieces.filter(piece => piece.alive);
    await pass(1 / 60);
    for (const piece of before)
      if (!piece.alive) ends.add(`${piece.name} ${Math.round(piece.worldPosition.x)}`);
  }
  const at = (name: string) => Math.round(effect.find(name)!.worldPosition.x);
  expect(ends).toEqual(new Set([`GainFlayCoinView ${at('gamecoin')}`, `GainFlayGoldView ${at('gamegold')}`]));
});

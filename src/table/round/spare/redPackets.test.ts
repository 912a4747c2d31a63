import { beforeEach, expect, test, vi } from 'vitest';
import { openTable, pass } from '../../../../tests/client';
import { seats, table } from '../../../../tests/nodePaths';
import { build, type SceneNode } from '../../../engine';
import { find } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { RedPackets } from '../../../scenes/spare/redPackets';
import { ISoundBus } from '../../../toolkit';
import { IMasterModel } from '../../bidding/interfaces';
import { IFinishRedEffect } from './interfaces';
import { FinishRedEffect } from './redPackets';

const sounds = vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockReturnValue();

beforeEach(openTable);

test('red packets fly from the losers to the winners', async () => {
  const effect = build(RedPackets);
  const panels = seats.map(seat => find(`${seat}/PlayerView`));
  effect.get(FinishRedEffect)!.nodes = panels;
  find(table).addChild(effect);
  await pass(0.05);
  objectMgr.Single(IMasterModel).id = 1;
  objectMgr.Single(IFinishRedEffect).Play(1);
  const packets = () => effect.children;
  await pass(0.75);
  expect(packets().length).toBe(2);
  expect(sounds.mock.calls).toEqual([[{ url: 'audios/core/guideRedPackage' }]]);
  await pass(0.2);
  /** The seat that a packet has almost reached. */
  const target = ({ worldPosition: { x, y } }: SceneNode) => {
    const distances = panels.map(({ worldPosition: at }) => Math.hypot(at.x - x, at.y - y));
    return distances.indexOf(Math.min(...distances));
  };
  expect(packets().map(target)).toEqual([1, 1]);
  await pass(4.5);
  expect(packets().length).toBe(2);
  await pass(0.3);
  expect(packets().length).toBe(0);
});

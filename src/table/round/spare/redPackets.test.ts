import { beforeEach, expect, test, vi } from 'vitest';
import { openTable, pass } from '../../../../tests/client';
import { seats, table } from '../../../../tests/nodePaths';
import { build } from '../../../engine';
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
  await pass(4.7);
  expect(packets().length).toBe(2);
  await pass(0.3);
  expect(packets().length).toBe(0);
});

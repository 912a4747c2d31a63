import { beforeEach, expect, test, vi } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { table } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ISoundBus } from '../../toolkit';
import { IMasterModel } from '../bidding/interfaces';
import { IFinishRedEffect } from './interfaces';

const sounds = vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockReturnValue();

beforeEach(openHall);

test('red packets fly from the losers to the winners', async () => {
  objectMgr.Single(IMasterModel).id = 1;
  objectMgr.Single(IFinishRedEffect).Play(1);
  const packets = () => find(`${table}/FinishRedEffect`).children;
  await pass(0.75);
  expect(packets().length).toBe(2);
  expect(sounds.mock.calls).toEqual([[{ url: 'audios/core/guideRedPackage' }]]);
  await pass(4.7);
  expect(packets().length).toBe(2);
  await pass(0.3);
  expect(packets().length).toBe(0);
});

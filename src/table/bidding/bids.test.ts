import { beforeEach, expect, test } from 'vitest';
import { openHall } from '../../../tests/client';
import { own, table } from '../../../tests/nodePaths';
import { Label } from '../../engine';
import { find, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IScore, IScoreBus } from './interfaces';

beforeEach(openHall);

test('a lower bid does not replace the highest bid', () => {
  const score = (value: number) => {
    objectMgr.Single(IScoreBus).Process({ value });
    return text(`${table}/LastCards/View/Score/scoreTxt`);
  };
  expect([0, 1, 0, 2, 1].map(score)).toEqual(['0底', '1底', '1底', '2底', '2底']);
  objectMgr.Single(IScore).value = 0;
  expect(score(1)).toBe('1底');
  const row = find(`${own}/UserOperationView/View/UserOperation/MasterOperations/View`);
  expect(row.getAllBelow(Label).map(({ text }) => text)).toEqual(['不叫', '1分', '2分']);
});

/*
 * Checks that the highest bid shown on the table never falls during the bidding, and that a pass
 * is announced at the seat of the player who passed.
 */
import { beforeEach, expect, test } from 'vitest';
import { openHall, showing } from '../../../tests/client';
import { own, seats, table } from '../../../tests/nodePaths';
import { Label } from '../../engine';
import { find, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { CallScoreDealer } from './bids';
import { IScore, IScoreBus } from './interfaces';

beforeEach(openHall);

test('a lower bid does not replace the highest bid', () => {
  const score = (value: number) => {
    objectMgr.Single(IScoreBus).Process({ value });
    return text(`${table}/LastCards/View/Score/scoreTxt`);
  };
  expect([0, 1, 0, 2, 1].map(score)).toEqual(['0底', '1底', '1底', '2底', '2底']);
  // Seat 2 passes and the turn goes to seat 0. The value 0 is also the state of the tip.
  const pass = { previousToken: 2, score: { value: 0 }, countdown: { id: 0, lastTime: 15 } };
  new CallScoreDealer().Deal(undefined!, pass);
  expect(showing(`${seats[2]}/UserOperationTipView`)).toEqual(['NotCallScore']);
  // Without this reset, the stored 2 would win against the 1 below.
  objectMgr.Single(IScore).value = 0;
  expect(score(1)).toBe('1底');
  const row = find(`${own}/UserOperationView/View/UserOperation/MasterOperations/View`);
  expect(row.getAllBelow(Label).map(({ text }) => text)).toEqual(['不叫', '1分', '2分']);
});

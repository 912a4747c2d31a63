/*
 * Sends gains and losses to the seats and checks which tips are visible, with what text, as time
 * passes.
 */
import { beforeEach, expect, test } from 'vitest';
import { openHall, pass } from '../../../tests/client';
import { seats, table } from '../../../tests/nodePaths';
import { shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IMoneyTipBus, Result } from './interfaces';

/**
 * Lists the texts of the visible labels, so an empty list means that no tip is showing.
 */
const tip = (path: string) =>
  ['win', 'loss']
    .filter(result => shown(`${path}/View/goldTxt_${result}`))
    .map(result => text(`${path}/View/goldTxt_${result}`));

beforeEach(openHall);

test('each seat shows its gain or loss for a moment', async () => {
  const bus = objectMgr.Single(IMoneyTipBus);
  const tips = [
    `${table}/SelfGoldTipView/GoldTipView`,
    ...seats.map(seat => `${seat}/PlayerView/GoldTipView`),
  ];
  // No seat has id 7, so that tip appears nowhere.
  bus.Process([
    { id: 0, mondy: 1.5, win: Result.Win },
    { id: 7, mondy: 1, win: Result.Win },
    { id: 2, mondy: 0, win: Result.Loss },
  ]);
  expect(tips.map(tip)).toEqual([['+1.50元'], [], [], ['-0.00元']]);
  await pass(1);
  // The second tip restarts the animation: it is still visible after one more second, when seat
  // 2's tip from the first call has gone.
  bus.Process([{ id: 0, mondy: 2, win: Result.Loss }]);
  await pass(1);
  expect(tips.map(tip)).toEqual([['-2.00元'], [], [], []]);
  await pass(0.6);
  expect(tips.flatMap(tip)).toEqual([]);
});

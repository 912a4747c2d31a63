/*
 * Drives the card counter through its buses and its button and reads the resulting nodes. The
 * steps build on one another: counts arrive first, then the panel is toggled while the number of
 * owned counters goes from 3 to 0 to unknown.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openTable } from '../../../tests/client';
import { table } from '../../../tests/nodePaths';
import { Label } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IRecorderButton } from '../../hall/gifts/interfaces';
import { proto } from '../../protocol';
import { IToastBus } from '../../toolkit';
import { ICardLookerBus, IRecorderBus, IRecorderConvert } from './interfaces';

beforeEach(openTable);

test('the card counter shows how many cards of each rank the player has not seen yet', async () => {
  const counter = objectMgr.Single(IRecorderBus);
  const owned = objectMgr.Single(IRecorderButton);
  const toast = vi.spyOn(objectMgr.Single(IToastBus), 'Show').mockReturnValue();
  const panel = () => shown(`${table}/RecorderView/Panel`);
  // The label state leaves one label of the cell active, so the name of the active child tells
  // which look is in use.
  const cell = (point: number) => {
    const label = find(`${table}/RecorderView/Panel/Cells/${point}`).children.find(node => node.active)!;
    return `${text(label)} ${label.name}`;
  };
  /** The rank above a cell. */
  const rank = (point: number) => {
    // A heading belongs to the cell that shares its x position.
    const { children } = find(`${table}/RecorderView/Panel`);
    const { x } = find(`${table}/RecorderView/Panel/Cells/${point}`).position;
    return children.find(node => node.get(Label) && node.position.x === x)?.name;
  };
  const tell = (point: number[], count: number[]) =>
    counter.Process(
      objectMgr.Single(IRecorderConvert).toModel(Object.assign(new proto.LeftCard(), { point, count })),
    );

  // A message changes only the ranks it lists, and undefined changes nothing: 15 drops from 2 to
  // 0, while 3 and 17 keep their counts.
  tell([3, 15, 17], [4, 2, 0]);
  tell([15], [0]);
  counter.Process(undefined);
  expect([cell(3), cell(15), cell(17)]).toEqual(['4 red', '0 grey', '0 grey']);
  expect([3, 14, 15, 16, 17].map(rank)).toEqual(['3', 'A', '2', '小王', '大王']);

  owned.count = 3;
  tap(`${table}/RecorderView/Btn`);
  // Without open(), the tap does not show the panel; as counters are owned, there is no hint
  // either.
  expect([panel(), toast.mock.calls.length]).toEqual([false, 0]);
  counter.open();
  counter.openRecorderView(true);
  expect(panel()).toBe(true);
  tap(`${table}/RecorderView/Btn`);
  expect(panel()).toBe(false);
  tap(`${table}/RecorderView/Btn`);
  expect(panel()).toBe(true);

  owned.count = 0;
  // The panel was open, so this tap closes it, and the hint appears because no counter is left.
  tap(`${table}/RecorderView/Btn`);
  expect(panel()).toBe(false);
  expect(toast).toHaveBeenCalledWith('您当前没有记牌器，可在结算或大厅页面点击领取');
  counter.openRecorderView(true);
  expect(panel()).toBe(false);
  // An unknown number does not block the panel.
  owned.count = undefined;
  counter.openRecorderView(true);
  expect(panel()).toBe(true);

  objectMgr.Single(ICardLookerBus).Process(12);
  expect(text(`${table}/Looker/CardLooker/Count/countTxt`)).toBe('12');
});

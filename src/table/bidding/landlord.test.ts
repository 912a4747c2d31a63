/*
 * Follows the announcement of the landlord through both of its paths: with the flying figure, and
 * at once for a player who rejoins.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openTable, pass, showing } from '../../../tests/client';
import { seats, table } from '../../../tests/nodePaths';
import { find } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { ILastCardAnimBus } from '../cards/interfaces';
import { IMasterBus, IMasterModel, IMasterView } from './interfaces';
import { MasterBunder } from './landlord';

// Done once for the file, as each call creates a new set of observers.
new MasterBunder().Bind();

beforeEach(openTable);

test('the landlord is marked after an animation, or immediately when the player rejoins', async () => {
  const bottom = objectMgr.Single(ILastCardAnimBus);
  // The spies only count the calls; the real methods still run.
  const [play, end] = [vi.spyOn(bottom, 'Play'), vi.spyOn(bottom, 'PlayEnd')];
  const marks = () => objectMgr.GetNewedObjects(IMasterView).flatMap(view => (view.active ? [view.id] : []));
  const figure = find(`${table}/MasterAnim/Figure`);
  const bus = objectMgr.Single(IMasterBus);
  bus.Process({ token: { id: 1 } });
  expect([play.mock.calls.length, end.mock.calls.length]).toEqual([1, 0]);
  expect(objectMgr.Single(IMasterModel).id).toBe(1);
  expect(showing(`${seats[1]}/UserOperationTipView`)).toEqual(['Master']);
  expect([figure.shown, marks()]).toEqual([true, []]);
  // After 1.4 seconds the figure has reached the badge, but the mark must wait until the figure
  // disappears.
  await pass(1.4);
  const badge = find(`${seats[1]}/PlayerView/Master`).worldPosition;
  expect([figure.worldPosition.x, figure.worldPosition.y]).toEqual([
    expect.closeTo(badge.x),
    expect.closeTo(badge.y),
  ]);
  expect(marks()).toEqual([]);
  await pass(0.2);
  expect(figure.shown).toBe(false);
  // Several views can mark the same landlord, so the set ignores how often the seat occurs.
  expect(new Set(marks())).toEqual(new Set([1]));

  // No time passes after this call: the mark has to move from seat 1 to seat 2 immediately.
  bus.Process({ token: { id: 2 }, isReInGame: true });
  expect(end).toHaveBeenCalledTimes(1);
  expect(figure.shown).toBe(false);
  expect(new Set(marks())).toEqual(new Set([2]));
});

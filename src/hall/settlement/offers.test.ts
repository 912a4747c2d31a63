/*
 * Feeds combinations of offers to the dispatcher and records which windows open. Spies replace the
 * three opening methods, so each window leaves just a name in `calls`, which is emptied before
 * each case.
 */
import { expect, test, vi } from 'vitest';
import { objectMgr } from '../../framework';
import '../../registration';
import { ICardRecorderBus, IDailyViewBus } from '../gifts/interfaces';
import { TurntableOpenHandler } from '../wheel/entryButton';
import { IWinRepeatedlyModel } from '../winStreak/interfaces';
import { IFinishDialogBus } from './interfaces';
import { FinishDialogBusBinder } from './offers';

const calls: string[] = [];
const note = (name: string) => () => void calls.push(name);
vi.spyOn(objectMgr.Single(ICardRecorderBus), 'openCardRecord').mockImplementation(note('card'));
vi.spyOn(objectMgr.Single(IDailyViewBus), 'openDaily').mockImplementation(note('daily'));
vi.spyOn(TurntableOpenHandler, 'open').mockImplementation(note('wheel'));
const streak = objectMgr.Single(IWinRepeatedlyModel);

new FinishDialogBusBinder().Bind();

// `game: 0` and `card: null` are falsy, so no handler runs for them, yet the win streak still
// counts as offered.
test.each([
  // the windows open in a fixed order, not in the order of the offers
  [{ table_info: {}, daily: { list: [] }, card: { reward_num: 1 } }, ['card', 'daily', 'wheel'], false],
  [{ game: {} }, [], true],
  [{ game: 0, card: null }, [], true],
  [{ game: {}, table_info: {} }, ['wheel'], false],
  [{ gold: {}, lucky: {}, level: {}, free_package: {} }, [], false],
])('after a round, the offers %j open the windows %j', (auxiliary_Info, opened, isStreakOffered) => {
  calls.length = 0;
  objectMgr.Single(IFinishDialogBus).Process({ auxiliary_Info });
  expect(calls).toEqual(opened);
  // Without `auxiliary_Info`, `Process` returns early, so the streak model must keep the state
  // from the first call.
  objectMgr.Single(IFinishDialogBus).Process({});
  expect(streak.enablePop).toBe(isStreakOffered);
});

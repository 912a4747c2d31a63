/*
 * Follows the clocks of the three seats with simulated time. Countdowns are started through
 * `ICountDownBus`, and the visible texts, the requested sounds and the number of pending timers
 * are compared after each step. The steps build on each other, since a new countdown replaces the
 * running one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openTable, pass } from '../../../tests/client';
import { seats } from '../../../tests/nodePaths';
import { find, shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IGameSound } from '../sounds/interfaces';
import { ICountDownBus, ISystemOpState } from './interfaces';

const sounds = vi.spyOn(objectMgr.Single(IGameSound), 'Play').mockReturnValue();
const state = objectMgr.Single(ISystemOpState);

beforeEach(openTable);

test('the countdown rings three seconds before the time runs out', async () => {
  const clock = objectMgr.Single(ICountDownBus);
  const clocks = () =>
    seats.map(seat =>
      shown(`${seat}/CountDownView/View`) ? text(`${seat}/CountDownView/View/lastText`) : '',
    );
  clock.Process({ id: 0, lastTime: 15 });
  expect(clocks()).toEqual(['15', '', '']);
  // Autoplay hides the own clock at the next tick, but the countdown goes on: 15 becomes 14
  // unseen, and 13 is visible once autoplay has ended.
  state.isTrust = true;
  vi.advanceTimersByTime(1000);
  expect(clocks()).toEqual(['', '', '']);
  state.isTrust = false;
  vi.advanceTimersByTime(1000);
  expect(clocks()).toEqual(['13', '', '']);

  clock.Process({ id: 1, lastTime: 4 });
  expect(clocks()).toEqual(['', '4', '']);
  expect(sounds).not.toHaveBeenCalled();
  // Goes from 4 to 3 and a little further, so that the picture has visibly turned.
  await pass(1.1);
  const picture = find(`${seats[1]}/CountDownView/View/picture`);
  expect([clocks()[1], picture.angle === 0]).toEqual(['3', false]);
  expect(sounds.mock.calls).toEqual([['last3Second']]);
  vi.advanceTimersByTime(2000);
  expect(clocks()).toEqual(['', '1', '']);
  vi.advanceTimersByTime(1000);
  // No timer may be left once the time has run out.
  expect([clocks(), vi.getTimerCount()]).toEqual([['', '', ''], 0]);

  clock.Process({ id: 2, lastTime: 3 });
  clock.Clear();
  expect([clocks(), vi.getTimerCount()]).toEqual([['', '', ''], 0]);
  // The second ring comes from the countdown that started at 3, which rings at once.
  expect(sounds).toHaveBeenCalledTimes(2);
});

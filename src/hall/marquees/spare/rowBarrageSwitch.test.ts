/*
 * Turns the rows of messages on, off and on again in a running hall, and counts the visible
 * messages after one second each time.
 */
import { expect, test } from 'vitest';
import { enterHall, pass } from '../../../../tests/world';
import { find } from '../../../engine/drive';
import { BarrageManager } from '../rowBarrage';
import { RowBarrageProcessor } from './rowBarrageSwitch';

test('messages cross the screen only while the marquees are turned on', async () => {
  await enterHall();
  const manager = find('GameCanvas_used/View/Home/View/barragePanel/barrageMananger').get(BarrageManager)!;
  // `openBarrage` starts a new timer with this interval, which fires at 0.4 and 0.8 seconds: two
  // messages.
  manager.creatorItemTime = 0.4;
  const processor = new RowBarrageProcessor();
  const crossing = async () => {
    await pass(1);
    return manager.node.children.filter(({ shown }) => shown).length;
  };
  processor.openBarrage();
  expect(await crossing()).toBe(2);
  processor.closeBarrage();
  expect(await crossing()).toBe(0);
  processor.openBarrage();
  expect(await crossing()).toBe(2);
});

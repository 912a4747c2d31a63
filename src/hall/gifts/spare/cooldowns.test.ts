/*
 * Checks that a gift's labels follow the cooldown bus. The test boots a scene with one view for id
 * 1, feeds models to the bus and moves fake time forward between the checks.
 */
import { expect, test, vi } from 'vitest';
import { Label, part, prefab, ref } from '../../../engine';
import { boot, find, run, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { CdView } from './cooldowns';
import { IcdBus } from './interfaces';

// Only these four timer functions are faked, so that advancing them drives the countdown without
// real waiting.
vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
const pass = (seconds: number) => run(seconds, ms => vi.advanceTimersByTime(ms));

test('a gift shows the remaining cooldown and the number of claims left', async () => {
  const cooldowns = objectMgr.Single(IcdBus);
  const label = { with: [part(Label)] };
  const gift = prefab({
    with: [part(CdView, { id: 1, cdTxt: ref('cd', Label), timesTxt: ref('times', Label) })],
    children: [
      { name: 'cd', ...label },
      { name: 'times', ...label },
    ],
  });
  await boot({ gift: prefab({ children: [prefab({ name: 'Gift', children: [gift] })] }) }, 'gift');
  // The view registers in start, so it needs a moment to run before the first model is processed.
  await pass(0.05);
  const shows = () => ['cd', 'times'].map(name => text(find('Gift').children[0]!.find(name)!));
  expect([cooldowns.getleftCd(1), cooldowns.getleftTimes(1)]).toEqual([0, 0]);
  cooldowns.Process({ id: 1, cd: 3, times: 2 });
  expect(shows()).toEqual(['3', '2']);
  await pass(1.5);
  // The new cooldown of 2 replaces the value in the running countdown without restarting its
  // timer. The next tick is therefore due about 2 seconds after the first call, and the 0.6
  // seconds below are enough to reach 1.
  cooldowns.Process({ id: 1, cd: 2, times: 1 });
  // No view has id 2, so these numbers must not appear in the labels.
  cooldowns.Process({ id: 2, cd: 9, times: 1 });
  expect(shows()).toEqual(['2', '1']);
  await pass(0.6);
  expect(shows()).toEqual(['1', '1']);
  await pass(5);
  expect([shows(), cooldowns.getleftCd(1), cooldowns.getleftTimes(1)]).toEqual([['0', '1'], 0, 1]);
});

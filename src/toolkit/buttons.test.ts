import { expect, test, vi } from 'vitest';
import { ClipPlayer, part, prefab, ref } from '../engine';
import { boot, find, run } from '../engine/drive';
import { IntervalLoopAni } from './buttons';

test('the animation of a button repeats, with a pause after each run', async () => {
  const button = prefab({
    name: 'Button',
    with: [
      part(ClipPlayer, { clips: { animation: { length: 1 } }, autoplay: 'animation' }),
      part(IntervalLoopAni, { btnAni: ref('.', ClipPlayer), timeInterval: 2 }),
    ],
  });
  await boot({ test: prefab({ children: [button] }) }, 'test');
  const play = vi.spyOn(find('Button').get(ClipPlayer)!, 'set');
  await run(2.9);
  expect(play).not.toHaveBeenCalled();
  await run(6.3);
  expect(play.mock.calls).toEqual([
    ['animation', false],
    ['animation', false],
    ['animation', false],
  ]);
});

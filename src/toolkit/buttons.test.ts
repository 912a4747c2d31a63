/*
 * Boots one-button scenes and drives them with simulated time and taps, to check the replay timing
 * and the disabled state.
 */
import { expect, test, vi } from 'vitest';
import { Button, ClipPlayer, part, prefab, ref, Sprite } from '../engine';
import { boot, find, run, tap } from '../engine/drive';
import { IntervalLoopAni, OperationView } from './buttons';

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
  // The autoplayed clip ends at 1 s and the pause at 3 s, so nothing is replayed yet at 2.9 s. By
  // 9.2 s, replays have started at 3, 6 and 9 s.
  await run(2.9);
  expect(play).not.toHaveBeenCalled();
  await run(6.3);
  expect(play.mock.calls).toEqual([
    ['animation', false],
    ['animation', false],
    ['animation', false],
  ]);
});

test('a disabled button is grey and ignores taps', async () => {
  const button = prefab({
    name: 'Button',
    size: [80, 80],
    with: [part(Sprite), part(Button), part(OperationView, { btn: ref('.', Button) })],
  });
  await boot({ test: prefab({ children: [button] }) }, 'test');
  const view = find('Button').get(OperationView)!;
  const clicked = vi.fn();
  view.onClick.Add(clicked);
  // Both taps share one spy, so the order matters: the disabled tap must leave the count at 0 for
  // the enabled one to bring it to 1.
  const seen = [false, true].map(clickable => {
    view.clickable = clickable;
    tap('Button');
    return [find('Button').get(Sprite)!.grey, clicked.mock.calls.length];
  });
  expect(seen).toEqual([
    [true, 0],
    [false, 1],
  ]);
});

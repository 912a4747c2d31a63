/*
 * Places nodes on a 1080 by 1920 screen with a notch and checks where they end up, covering nodes
 * pinned to the top edge as well as a freely placed one.
 */
import { expect, test } from 'vitest';
import { display, part, prefab, ref, top } from '../../../engine';
import { boot, find, run } from '../../../engine/drive';
import { NotchFitComp } from './notch';

test('nodes move down so that the notch does not cover them', async () => {
  display.safe = { ...display.safe, height: 1840 };
  const screen = prefab({
    name: 'Screen',
    size: [1080, 1920],
    with: [
      part(NotchFitComp, {
        toastView: ref('Toast'),
        offsetYNodeList: [ref('Pinned'), ref('Free')],
        bground: ref('Back'),
      }),
    ],
    children: [
      { name: 'Toast', pos: [0, top(20)] },
      { name: 'Pinned', pos: [0, top(100)] },
      { name: 'Free' },
      { name: 'Back', size: [100, 100] },
    ],
  });
  await boot({ test: prefab({ children: [screen] }) }, 'test');
  await run(0.05);
  // Converts a position measured upwards from the centre into a distance from the top edge.
  const y = (name: string) => 960 - find(`Screen/${name}`).position.y;
  // The notch takes 1920 - 1840 = 80. The toast moves from 20 to 80, an offset of 60, so the
  // others go from 100 to 160 and from 960 to 1020, and the background grows by twice the offset,
  // from 100 to 220.
  expect([y('Toast'), y('Pinned'), y('Free'), find('Screen/Back').height]).toEqual([80, 160, 1020, 220]);
});

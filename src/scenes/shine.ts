import { ClipPlayer, type NodeData, part } from '../engine';
import { fade, move } from './motion';
import { image } from './shared';

/** A reflection that crosses a button every few seconds. Has to be a child of the button. */
export function shine(
  [width, height]: readonly [number, number],
  { name = 'Shine', clip = 'animation', loop = true } = {},
): NodeData {
  const size = height - 36;
  const edge = (width - size) / 2 - 20;
  return {
    name,
    with: [
      part(ClipPlayer, {
        autoplay: clip,
        loop,
        clips: {
          [clip]: {
            length: 4,
            tracks: [
              move('Light', [0, -edge, 4], [0.9, edge, 4, 'sineInOut']),
              fade('Light', [0, 0], [0.3, 110], [0.6, 110], [0.9, 0]),
            ],
          },
        },
      }),
    ],
    children: [image('ui/shine', { name: 'Light', size: [size, size], opacity: 0 })],
  };
}

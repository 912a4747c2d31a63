import { ClipPlayer, MaskShape, type NodeData, part } from '../engine';
import { image } from './shared';

/** A light that passes over a button every few seconds, so that the eye finds it. Goes into the button's `kids`. */
export function shine(name: string, clip: string, [width, height]: readonly [number, number]): NodeData {
  const edge = width / 2 + 80;
  return {
    name,
    size: [width - 40, height - 36],
    with: [
      part(MaskShape),
      part(ClipPlayer, {
        first: clip,
        loop: true,
        clips: {
          [clip]: {
            length: 4,
            tracks: [
              {
                node: 'Light',
                set: 'position',
                keys: [
                  [0, { x: -edge, y: 0 }],
                  [0.9, { x: edge, y: 0 }, 'sineInOut'],
                ],
              },
            ],
          },
        },
      }),
    ],
    kids: [image('ui/dot', { name: 'Light', angle: -20, size: [46, height * 1.6], opacity: 70 })],
  };
}

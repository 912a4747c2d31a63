import { type Clip, ClipPlayer, Label, type NodeData, part } from '../engine';
import { AnimActivePlay } from '../toolkit';
import { move, turn } from './motion';
import { image } from './shared';
import { moneyStyle, red } from './textStyles';

/** The packet drops in and bounces. */
const spring: Clip = {
  length: 0.9,
  tracks: [
    move(
      'Packet',
      [0, 0, 160, 'quadIn'],
      [0.22, 0, 0, 'quadOut'],
      [0.42, 0, 46, 'quadIn'],
      [0.62, 0, 0, 'quadOut'],
      [0.72, 0, 12, 'quadIn'],
      [0.82, 0, 0],
    ),
    {
      node: 'Packet',
      set: 'scale',
      keys: [
        [0.2, { x: 1, y: 1 }],
        [0.27, { x: 1.05, y: 0.94 }],
        [0.4, { x: 1, y: 1 }],
      ],
    },
    turn('Rays', [0, -40], [0.9, 0, 'quadOut']),
  ],
};

/** A large red packet with a sheet of paper in it. */
export const luckyPacket = {
  with: [
    part(ClipPlayer, { clips: { 幸运红包蹦跳: spring } }),
    part(AnimActivePlay, { animName: '幸运红包蹦跳' }),
  ],
  children: [
    image('ui/glow', { name: 'Glow', pos: [0, 240], scale: 2.6 }),
    image('ui/rays', { name: 'Rays', pos: [0, 240], scale: 1.5 }),
    {
      name: 'Packet',
      children: [
        image('ui/packet/back', { name: 'Back' }),
        image('ui/panel', {
          name: 'Letter',
          pos: [0, 290],
          size: [540, 480],
          children: [
            {
              name: 'Most',
              pos: [0, 160],
              with: [part(Label, { text: '最高', fontSize: 48, font: 'title', color: red })],
            },
            {
              name: 'Amount',
              pos: [0, 46],
              with: [part(Label, { text: '8.00元', ...moneyStyle(120), maxWidth: 460 })],
            },
          ],
        }),
        image('ui/packet/front', { name: 'Front' }),
      ],
    },
  ],
} satisfies NodeData;

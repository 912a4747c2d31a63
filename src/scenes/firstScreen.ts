/*
 * Builds the backdrop that the first scenes share: a covering picture that also holds a
 * TouchBlock, flashes on the logo, two lantern buttons and a notice with a five-second TimerClose.
 * The flashes come from one list, which supplies the nodes as well as the tracks of a looping
 * clip, so a new entry there needs no other change as long as its flash fits in the clip.
 */
import { CustomerServiceComp } from '../account/customerService';
import {
  Button,
  bottom,
  ClipPlayer,
  call,
  hex,
  Label,
  type NodeData,
  type Part,
  part,
  prefab,
  TouchBlock,
  top,
} from '../engine';
import { UIAdaptation } from '../host';
import { TimerClose } from '../toolkit';
import { grow } from './motion';
import { cover } from './responsive';
import { image } from './shared';
import { caption } from './textStyles';

/**
 * Common to both labels of the notice, so that they keep the same tint.
 */
const pale = hex('#ffffff', 210);

/** Reflections on the logo. Each reflection starts to flash after `from` seconds. */
const glints = [
  { name: 'Left', pos: [-292, 666], size: 1, from: 0.6 },
  { name: 'Right', pos: [336, 606], size: 0.8, from: 2.6 },
  { name: 'Top', pos: [132, 800], size: 0.7, from: 4.6 },
] as const;

/**
 * A round image stretched to the given size. Each glint combines three of them, 150 by 8, 8 by 150
 * and 24 by 24, into a four-pointed star with a bright centre.
 */
const ray = (width: number, height: number): NodeData => image('ui/round', { size: [width, height] });

/**
 * Gives each glint a scale track addressed by its name. The scale stays 0 until `from`, peaks 0.35
 * seconds later and is 0 again after 0.9 seconds: Left starts at 0.6, peaks at 0.95 and is gone at
 * 1.5. Top ends at 4.6 + 0.9 = 5.5, inside the clip of 6.6 seconds, so `from` must not exceed 5.7
 * or the loop would cut the flash short.
 */
const twinkle = glints.map(({ name, size, from }) =>
  grow(name, [0, 0], [from, 0, 'sineOut'], [from + 0.35, size, 'sineIn'], [from + 0.9, 0]),
);

/** A lantern that serves as a button. */
const lantern = (name: string, x: number, parts: readonly Part[], words: readonly NodeData[]): NodeData => ({
  name,
  pos: [x, top(166)],
  size: [160, 180],
  with: parts,
  children: [
    image('ui/dot', { name: 'String', pos: [0, 290], size: [5, 420], color: hex('#b5772a') }),
    image('ui/lantern', { name: 'Lantern', pos: [0, -30] }),
    ...words,
  ],
});

/**
 * The path starts at the root of LoadingBG, because Corners is plain node data inside that prefab.
 * It has to match the names of Corners and of the lantern, or the click will not find its
 * component.
 */
const service = 'Corners/CustomerServiceBtn';

/** The buttons for customer service and the age rating. */
const Corners: NodeData = {
  name: 'Corners',
  fill: true,
  with: [part(UIAdaptation)],
  children: [
    lantern(
      'CustomerServiceBtn',
      440,
      [
        part(CustomerServiceComp),
        part(Button, { clicks: [call(service, CustomerServiceComp, 'openServiceWindowHandler')] }),
      ],
      [{ name: 'Text', pos: [0, 4], with: [caption('客服', 46)] }],
    ),
    lantern(
      'ageTip',
      -440,
      [part(Button)],
      [
        { name: 'Age', pos: [0, 18], with: [caption('16+', 46)] },
        { name: 'Text', pos: [0, -22], with: [caption('适龄提示', 24)] },
      ],
    ),
  ],
};

/** Background of the first two scenes. */
export const LoadingBG = prefab({
  name: 'LoadingBG',
  fill: true,
  children: [
    image('ui/start', { name: 'Pic', with: [part(TouchBlock), cover] }),
    {
      name: 'Skel',
      with: [
        part(ClipPlayer, {
          clips: { animation: { length: 6.6, tracks: twinkle } },
          autoplay: 'animation',
          loop: true,
        }),
      ],
      children: glints.map(({ name, pos }) => ({
        name,
        pos,
        scale: 0,
        children: [ray(150, 8), ray(8, 150), ray(24, 24)],
      })),
    },
    Corners,
    {
      name: 'Notice',
      pos: [0, bottom(110)],
      with: [part(TimerClose, { time: 5 })],
      children: [
        {
          name: 'Advice',
          pos: [0, 24],
          with: [
            part(Label, {
              text: '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防上当受骗。 适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
              fontSize: 26,
              lineHeight: 40,
              wrap: 740,
              color: pale,
            }),
          ],
        },
        {
          name: 'Publisher',
          pos: [0, -46],
          with: [part(Label, { text: '青禾工作室出品　适合16周岁以上玩家', fontSize: 24, color: pale })],
        },
      ],
    },
  ],
});

/*
 * Builds the window that presents received rewards, and the item that shows one reward. The window
 * takes `FadePopUpView`, switches off its close button and puts `GainView` into its content node,
 * leaving `gainButton` as the button to press. `GainView` receives the container, the layouts, the
 * board and the button by path. Two clips run separately: the rays turn in a loop behind the
 * board, started through `SpineOnEnablePlay`, while the icon of an item plays its landing clip by
 * itself through `autoplay`.
 */
import { Button, type Clip, ClipPlayer, Label, part, picture, prefab, ref, Sprite, use } from '../engine';
import { GainPopView } from '../hall/rewards/interfaces';
import { GainItem as Gain, GainGetBtnTri, GainView } from '../hall/rewards/window';
import { PopupCloseImdBtn, PopupOf, SpineOnEnablePlay } from '../toolkit';
import { button } from './buttons';
import { grow, turn } from './motion';
import { image } from './shared';
import { moneyStyle } from './textStyles';
import { FadePopUpView } from './windows';

/**
 * The clip loops, and 360 degrees looks the same as 0, so the restart is not visible. The track
 * names only `Rays`, so the glow beside it stays still. The player registers the clip as
 * `animation`, the name that `SpineOnEnablePlay` must ask for.
 */
const turning: Clip = { length: 14, tracks: [turn('Rays', [0, 0], [14, 360])] };

/** The reward pops up. */
const landing: Clip = { length: 0.35, tracks: [grow('.', [0, 0.2, 'backOut'], [0.35, 1])] };

/** The image of a reward, with the amount below it. */
export const GainItem = prefab({
  name: 'gainItem',
  size: [260, 240],
  with: [
    part(Gain, {
      iconSprite: ref('skeAni/icon', Sprite),
      icons: [
        picture('ui/icon/red-envelope@280'),
        picture('ui/ingot'),
        picture('ui/icon/abacus@280'),
        picture('ui/icon/magnifying-glass-tilted-left@280'),
      ],
      numLabel: ref('num', Label),
    }),
  ],
  children: [
    {
      name: 'skeAni',
      pos: [0, 46],
      with: [part(ClipPlayer, { clips: { animation: landing }, autoplay: 'animation' })],
      children: [image('ui/icon/red-envelope@280', { name: 'icon', scale: 0.7 })],
    },
    { name: 'num', pos: [0, -98], with: [part(Label, { text: '0元', ...moneyStyle(76), maxWidth: 280 })] },
  ],
});

/**
 * Two places side by side at the height `y`. The centres are 300 apart and an item is 260 wide,
 * which leaves a gap of 40 at scale 1. With four rewards, the rows at 95 and -180 are 275 apart,
 * 35 more than the item height of 240.
 */
const pair = (y: number) => [
  { x: -150, y },
  { x: 150, y },
];

/** Positions and scale of the rewards, by the number of rewards. */
const layouts = {
  1: { places: [{ x: 0, y: -70 }], scale: 1.5 },
  2: { places: pair(0), scale: 1 },
  3: { places: [{ x: 0, y: 80 }, ...pair(-180)], scale: 1 },
  4: { places: [...pair(95), ...pair(-180)], scale: 1 },
};

/**
 * Path of `GainView` from the root of the window, where the references below start, not from the
 * node that holds them. It must match the place `View/Anim/Node` in `at` plus the name of the
 * child.
 */
const view = 'View/Anim/Node/GainView';

/** Shows the rewards that the player has just received. */
export const GainPopUp = prefab(
  use(FadePopUpView, {
    name: 'GainPopUp',
    with: [part(PopupOf, { type: GainPopView }), part(PopupCloseImdBtn)],
    at: {
      'View/Anim/CloseBtn': { active: false },
      'View/Anim/Node': {
        children: [
          {
            name: 'GainView',
            size: [900, 1100],
            with: [
              part(GainView, {
                contents: ref(`${view}/content`),
                layouts,
                bgL: ref(`${view}/bgL`),
                getBtn: ref(`${view}/gainButton`),
              }),
            ],
            children: [
              {
                name: 'spine',
                pos: [0, 40],
                with: [
                  part(ClipPlayer, { clips: { animation: turning }, loop: true }),
                  part(SpineOnEnablePlay, { animtionName: 'animation' }),
                ],
                children: [
                  image('ui/glow', { name: 'Glow', scale: 3.4 }),
                  image('ui/rays', { name: 'Rays', scale: 2 }),
                ],
              },
              image('ui/board', { name: 'bgL', pos: [0, 30], size: [760, 683] }),
              image('ui/panel/inner', { name: 'Cloth', pos: [0, 10], size: [680, 580] }),
              // All rewards share one glow. Separate glows would cover the amounts of neighbouring rewards.
              image('ui/glow', { name: 'Light', pos: [0, 30], scale: 1.6 }),
              image('ui/word/恭喜获得@130', { name: 'gain_title', pos: [0, 430] }),
              { name: 'content', pos: [0, 80] },
              button('gainButton', 'orange', '收下', {
                pos: [0, -420],
                size: [480, 140],
                with: [part(Button), part(GainGetBtnTri, { gainGetBtn: ref(`${view}/gainButton`) })],
              }),
            ],
          },
        ],
      },
    },
  }),
);

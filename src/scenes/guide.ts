import {
  bottom,
  CanvasRoot,
  type Clip,
  ClipPlayer,
  hex,
  Label,
  type NodeData,
  part,
  prefab,
  ref,
  Sprite,
  TouchBlock,
  top,
} from '../engine';
import { GuideClickExtract, GuideClickStartGame } from '../guide/afterFirstRound';
import { GuideCtrl } from '../guide/controller';
import { GuideBlokInput } from '../guide/firstBid';
import { BlackHole, HollowOut } from '../guide/mask';
import { StepGuide } from '../guide/runner';
import { UIAdaptation } from '../host';
import { Fade, HideUntilComplete } from '../toolkit';
import { spinner } from './loadingOverlay';
import { fade, grow, move } from './motion';
import { everywhere } from './responsive';
import { image } from './shared';
import { caption } from './textStyles';
import { fadeTimes } from './windows';

/** Larger than any distance on the screen. */
const FAR = everywhere[1];
const OVERLAY_OPACITY = 90;

type Pair = readonly [number, number];

const tapping: Clip = {
  length: 1,
  tracks: [
    move('Hand', [0, -14, -72, 'sineInOut'], [0.4, -24, -52, 'sineInOut'], [1, -14, -72]),
    grow('Ring', [0.4, 0, 'quadOut'], [1, 1]),
    fade('Ring', [0.4, 255, 'quadIn'], [1, 0]),
  ],
};

/** A tapping finger. The fingertip is to the upper left of the node's position. */
const finger = (name: string, more: NodeData = {}): NodeData => ({
  name,
  ...more,
  with: [
    part(HideUntilComplete),
    part(ClipPlayer, { clips: { animation: tapping }, autoplay: 'animation', loop: true }),
  ],
  children: [
    image('ui/ring', { name: 'Ring', pos: [-40, 14] }),
    image('ui/icon/backhand-index-pointing-up@150', { name: 'Hand' }),
  ],
});

/** One of the four dark rectangles around the highlighted button. */
const piece = (name: string, anchor: Pair, size: Pair, more: NodeData = {}): NodeData =>
  image('ui/dot', { name, size, anchor, color: hex('#000000'), with: [part(TouchBlock)], ...more });

/** An image that rounds the corners of the highlighted area. */
const corners = (size: Pair, opacity: number): NodeData =>
  image('ui/hole', { name: 'corners', size, opacity });

/** Highlights one button, and shows a finger that points at the button. */
const layer: NodeData = {
  name: 'StepGuide',
  fill: true,
  with: [
    part(StepGuide, {
      hollowOutCom: ref('StepGuide/HollowOut', HollowOut),
      finger: ref('StepGuide/finger'),
      text: ref('StepGuide/text', Label),
      spriteTipNode: ref('StepGuide/spriteTip'),
      fingerMoveSpeed: 1400,
    }),
  ],
  children: [
    prefab({
      name: 'HollowOut',
      fill: true,
      with: [part(HollowOut, { blackHole: ref('BlackHole', BlackHole) })],
      children: [
        prefab({
          name: 'BlackHole',
          with: [
            part(BlackHole, {
              uNode: ref('up'),
              dNode: ref('down'),
              lNode: ref('left'),
              rNode: ref('right'),
              corners: ref('corners'),
              colorOpcity: OVERLAY_OPACITY,
            }),
          ],
          children: [
            // These rectangles are transparent until the first step of the guide.
            piece('up', [0.5, 0], [FAR, FAR], { opacity: 0 }),
            piece('down', [0.5, 1], [FAR, FAR], { opacity: 0 }),
            piece('left', [1, 0.5], [FAR / 2, 0], { opacity: 0 }),
            piece('right', [0, 0.5], [FAR / 2, 0], { opacity: 0 }),
            corners([0, 0], 0),
          ],
        }),
      ],
    }),
    { name: 'text', with: [caption('', 48)] },
    { name: 'spriteTip', children: [{ name: 'Sprite', pos: [-170, -60], with: [part(Sprite)] }] },
    finger('finger'),
  ],
};

/** Darkens everything except one button. A hint and a finger point at this button. */
const maskPanel = (
  target: string,
  size: Pair,
  places: { panel: NodeData['pos']; hint: NodeData; finger: NodeData['pos'] },
): NodeData => {
  const [width, height] = size;
  return {
    name: 'MaskPanel',
    pos: places.panel,
    children: [
      {
        name: 'touchs',
        children: [
          piece('touch0', [0.5, 0], [2 * FAR, FAR], { pos: [0, height / 2], opacity: OVERLAY_OPACITY }),
          piece('touch1', [0.5, 1], [2 * FAR, FAR], { pos: [0, -height / 2], opacity: OVERLAY_OPACITY }),
          piece('touch2', [1, 0.5], [FAR, height], { pos: [-width / 2, 0], opacity: OVERLAY_OPACITY }),
          piece('touch3', [0, 0.5], [FAR, height], { pos: [width / 2, 0], opacity: OVERLAY_OPACITY }),
        ],
      },
      corners(size, OVERLAY_OPACITY),
      { name: target, size },
      image('guide/spriteFrame/startGameTips_1', { name: 'startGameTips_1', ...places.hint }),
      finger('click', { pos: places.finger }),
    ],
  };
};

/** The highlighted button reacts at once, like without the guide. */
const highlightFade = part(Fade, { ...fadeTimes, reactionTime: 0 });

const clickExtract = prefab({
  name: 'GuideClickExtract',
  fill: true,
  with: [
    highlightFade,
    part(GuideClickExtract, {
      forceTouchNode: ref('MaskPanel/forceTouchNode'),
      noForceTouchNodes: ref('MaskPanel/touchs'),
      maskPanel: ref('MaskPanel'),
    }),
  ],
  children: [
    maskPanel('forceTouchNode', [130, 76], {
      panel: [30, top(120)],
      hint: { pos: [290, -112], scale: 0.85 }, // to the right of the finger, where it covers nothing
      finger: [60, -30],
    }),
  ],
});

const clickStartGame = prefab({
  name: 'GuideClickStartGame',
  fill: true,
  with: [
    highlightFade,
    part(GuideClickStartGame, {
      touchNode: ref('MaskPanel/touchNode'),
      noForceTouchNodes: ref('MaskPanel/touchs'),
      maskPanel: ref('MaskPanel'),
    }),
  ],
  children: [
    maskPanel('touchNode', [668, 170], {
      panel: [0, bottom(430)],
      hint: { pos: [0, 170] },
      finger: [180, 0],
    }),
  ],
});

const comesAndGoes: Clip = { length: 2, tracks: [fade('.', [0, 0], [0.15, 255], [1.7, 255], [2, 0])] };

const blokInput = prefab({
  name: 'GuideBlokInput',
  fill: true,
  with: [part(GuideBlokInput, { clickNodes: [ref('topBlokInput')], tipsAnim: ref('tips', ClipPlayer) })],
  children: [
    // Covers the buttons at the top of the screen, so that the player can't leave the table.
    {
      name: 'topBlokInput',
      pos: [0, top(90)],
      size: [1080, 180],
      with: [part(TouchBlock), part(UIAdaptation)],
    },
    {
      name: 'tips',
      opacity: 0,
      with: [part(ClipPlayer, { clips: { tip: comesAndGoes } })],
      children: [
        image('ui/tip', {
          name: 'tips-001',
          size: [560, 110],
          children: [{ name: 'Text', with: [part(Label, { text: '先打完这一局吧', fontSize: 44 })] }],
        }),
      ],
    },
  ],
});

/** The guide for new players, drawn over the hall and the table. */
export const GuideCanvas = prefab({
  name: 'GuideCanvas',
  with: [
    part(CanvasRoot),
    part(GuideCtrl, {
      guideParent: ref('guideParent'),
      clickStartGamePrefab: clickStartGame,
      GuideClickExtractPrefab: clickExtract,
      guideBlokInputPrefab: blokInput,
    }),
  ],
  children: [
    layer,
    { name: 'guideParent', fill: true },
    {
      name: 'blokInput',
      fill: true,
      with: [part(TouchBlock)],
      // Only visible if the player has to wait for a long time.
      children: [
        {
          name: 'Wait',
          with: [part(Fade, { ...fadeTimes, delay: 1.5 })],
          children: [image('ui/tip', { name: 'Plate', size: [220, 220] }), spinner],
        },
      ],
    },
  ],
});

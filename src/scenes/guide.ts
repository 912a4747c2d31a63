import {
  bottom,
  CanvasRoot,
  type Clip,
  ClipPlayer,
  hex,
  Label,
  type NodeData,
  part,
  picture,
  prefab,
  ref,
  Sprite,
  TouchBlock,
  top,
} from '../engine';
import { GuideCtrl } from '../guide/controller';
import { BlackHole, HollowOut } from '../guide/mask';
import { GuideBlokInput, GuideClickExtract, GuideClickStartGame } from '../guide/overlays';
import { StepGuide } from '../guide/runner';
import { caption } from './shared';

/** Further than any screen reaches from one of its points. */
const FAR = 2600;

const tapping: Clip = {
  length: 1,
  tracks: [
    {
      node: 'Hand',
      set: 'position',
      keys: [
        [0, { x: 24, y: -84 }, 'sineInOut'],
        [0.4, { x: 10, y: -64 }, 'sineInOut'],
        [1, { x: 24, y: -84 }],
      ],
    },
    {
      node: 'Ring',
      set: 'scale',
      keys: [
        [0.4, { x: 0, y: 0 }, 'quadOut'],
        [1, { x: 1, y: 1 }],
      ],
    },
    {
      node: 'Ring',
      set: 'opacity',
      keys: [
        [0.4, 255, 'quadIn'],
        [1, 0],
      ],
    },
  ],
};

/** Its tip taps on the node's own place. */
const finger = (name: string, more: NodeData = {}): NodeData => ({
  name,
  ...more,
  with: [part(ClipPlayer, { clips: { animation: tapping }, first: 'animation', loop: true })],
  kids: [
    { name: 'Ring', with: [part(Sprite, { picture: picture('ui/ring') })] },
    { name: 'Hand', with: [part(Sprite, { picture: picture('ui/icon/backhand-index-pointing-up@170') })] },
  ],
});

/** A piece of the mask, between the hole and the end of the screen. */
const piece = (
  name: string,
  anchor: readonly [number, number],
  size: readonly [number, number],
): NodeData => ({
  name,
  anchor,
  size,
  with: [
    part(Sprite, { picture: picture('ui/dot'), stretch: true, color: hex('#000000') }),
    part(TouchBlock),
  ],
});

const layer: NodeData = {
  name: 'StepGuide',
  fill: true,
  with: [
    part(StepGuide, {
      hollowOutCom: ref('StepGuide/HollowOut', HollowOut),
      finger: ref('StepGuide/finger'),
      text: ref('StepGuide/text', Label),
      spriteTipNode: ref('StepGuide/spriteTip'),
    }),
  ],
  kids: [
    prefab({
      name: 'HollowOut',
      fill: true,
      with: [part(HollowOut, { blackHole: ref('BlackHole', BlackHole) })],
      kids: [
        prefab({
          name: 'BlackHole',
          with: [
            part(BlackHole, {
              uNode: ref('up'),
              dNode: ref('down'),
              lNode: ref('left'),
              rNode: ref('right'),
              colorOpcity: 90,
            }),
          ],
          kids: [
            piece('up', [0.5, 0], [FAR, FAR]),
            piece('down', [0.5, 1], [FAR, FAR]),
            piece('left', [1, 0.5], [FAR / 2, 0]),
            piece('right', [0, 0.5], [FAR / 2, 0]),
          ],
        }),
      ],
    }),
    { name: 'text', with: [caption('', 48)] },
    {
      name: 'spriteTip',
      kids: [{ name: 'Sprite', pos: [-170, -60], with: [part(Sprite)] }],
    },
    finger('finger'),
  ],
};

/** Four areas round a way through, up to the ends of the screen. */
const around = (width: number, height: number): NodeData => ({
  name: 'touchs',
  kids: [
    { ...piece('touch0', [0.5, 0], [2 * FAR, FAR]), pos: [0, height / 2], opacity: 90 },
    { ...piece('touch1', [0.5, 1], [2 * FAR, FAR]), pos: [0, -height / 2], opacity: 90 },
    { ...piece('touch2', [1, 0.5], [FAR, height]), pos: [-width / 2, 0], opacity: 90 },
    { ...piece('touch3', [0, 0.5], [FAR, height]), pos: [width / 2, 0], opacity: 90 },
  ],
});

const hint = (x: number, y: number): NodeData => ({
  name: 'startGameTips_1',
  pos: [x, y],
  with: [part(Sprite, { picture: picture('guide/spriteFrame/startGameTips_1') })],
});

const clickExtract = prefab({
  name: 'GuideClickExtract',
  fill: true,
  with: [
    part(GuideClickExtract, {
      forceTouchNode: ref('MaskPanel/forceTouchNode'),
      noForceTouchNodes: ref('MaskPanel/touchs'),
      maskPanel: ref('MaskPanel'),
    }),
  ],
  kids: [
    {
      name: 'MaskPanel',
      pos: [30, top(120)],
      kids: [
        around(130, 76),
        { name: 'forceTouchNode', size: [130, 76] },
        hint(0, -230),
        finger('click', { pos: [30, -10] }),
      ],
    },
  ],
});

const clickStartGame = prefab({
  name: 'GuideClickStartGame',
  fill: true,
  with: [
    part(GuideClickStartGame, {
      touchNode: ref('MaskPanel/touchNode'),
      noForceTouchNodes: ref('MaskPanel/touchs'),
      maskPanel: ref('MaskPanel'),
    }),
  ],
  kids: [
    {
      name: 'MaskPanel',
      pos: [0, bottom(430)],
      kids: [
        around(668, 170),
        { name: 'touchNode', size: [668, 170] },
        hint(0, 170),
        finger('click', { pos: [180, 0] }),
      ],
    },
  ],
});

const comesAndGoes: Clip = {
  length: 2,
  tracks: [
    {
      node: '.',
      set: 'opacity',
      keys: [
        [0, 0],
        [0.15, 255],
        [1.7, 255],
        [2, 0],
      ],
    },
  ],
};

const blokInput = prefab({
  name: 'GuideBlokInput',
  fill: true,
  with: [part(GuideBlokInput, { clickNodes: [ref('topBlokInput')], tipsAnim: ref('tips', ClipPlayer) })],
  kids: [
    { name: 'topBlokInput', fill: true, size: [0, -800], pos: [0, 400], with: [part(TouchBlock)] },
    {
      name: 'tips',
      opacity: 0,
      with: [part(ClipPlayer, { clips: { tip: comesAndGoes } })],
      kids: [
        {
          name: 'tips-001',
          size: [560, 110],
          with: [part(Sprite, { picture: picture('ui/tip'), stretch: true })],
          kids: [{ name: 'Text', with: [part(Label, { text: '先打完这一局吧', fontSize: 44 })] }],
        },
      ],
    },
  ],
});

/** Leads a new player through his first games, above hall and table. */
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
  kids: [
    layer,
    { name: 'guideParent', fill: true },
    { name: 'blokInput', fill: true, with: [part(TouchBlock)] },
  ],
});

/*
 * Builds the pop-up with a prize wheel of six sectors, which offers a draw for watching a video.
 * The ground, the sectors, the lamps and the highlight are layers placed around the shared point
 * `middle`. `TurnTableRotationAni` receives the ground and the reward layer, while the pointer,
 * the highlight and the result effects lie outside both. The components passed as `with` end up on
 * the node `PopUpView`, which is why the button calls its handler there. References count from the
 * root of the pop-up and so start with `contentPath`, except in `item`, which is a prefab with its
 * own root.
 */
import {
  Button,
  type Clip,
  ClipPlayer,
  call,
  hex,
  Label,
  type NodeData,
  part,
  prefab,
  ref,
  use,
} from '../engine';
import { ViewVaryBaseCom } from '../hall/lobby/appearance';
import { CloseIfRefused } from '../hall/rewards/refusals';
import { TurnTableResultAni, TurnTableRotationAni } from '../hall/wheel/animations';
import { TurnTablePop } from '../hall/wheel/interfaces';
import { TurnTableAdbuttonView, TurnTableFinish } from '../hall/wheel/spin';
import { TurnTableItemView, TurnTableUIView } from '../hall/wheel/window';
import { IntervalLoopAni, PopupCloseBtn, PopupOf, StateView } from '../toolkit';
import { every, fade, move } from './motion';
import { image } from './shared';
import { shine } from './shine';
import { gold, red } from './textStyles';
import { videoButton } from './videoButton';
import { contentPath, popUp } from './windows';

/**
 * Centre of the wheel. The ground, the reward layer and the result effects sit exactly here, and
 * the highlight is placed relative to it, at y = 90 + 181 = 271.
 */
const middle = [0, 90] as const;

/** The images of the prizes, in the order of the prize types. */
const prizes: NodeData[] = [
  image('ui/icon/red-envelope@130', { name: 'Cash' }),
  image('ui/ingot', { name: 'Gold', active: false, scale: 0.85 }),
  image('ui/icon/abacus@130', { name: 'Recorder', active: false }),
  image('ui/icon/magnifying-glass-tilted-left@130', { name: 'Looker', active: false }),
];

/**
 * One prize on the wheel, used by all six sectors. `StateView` receives its references in the
 * order of `prizes`, so state 0 is `Cash`, which is also the one that starts active. Reordering
 * the array changes which picture a state stands for.
 */
const item = prefab({
  name: 'Turn_ItemReward',
  with: [
    part(TurnTableItemView, { desTxt: ref('desTxt', Label), typeStateView: ref('Prizes', StateView) }),
    part(ViewVaryBaseCom, { ndList: [ref('Glow'), ref('Star')] }),
  ],
  children: [
    image('ui/glow', { name: 'Glow', pos: [0, -36], scale: 0.5 }),
    image('ui/rays', { name: 'Star', active: false, pos: [0, -36], scale: 0.24 }),
    {
      name: 'Prizes',
      pos: [0, -36],
      scale: 0.92,
      with: [part(StateView, { states: prizes.map(({ name }) => ref(`Prizes/${name}`)) })],
      children: prizes,
    },
    {
      name: 'desTxt',
      pos: [0, 66],
      with: [part(Label, { fontSize: 34, bold: true, color: red, maxWidth: 240 })],
    },
  ],
});

/** The sectors of the wheel, clockwise from the top. */
const sectors = [0, 60, 120, 180, 240, 300].map((turn, i): NodeData => {
  const radians = (turn * Math.PI) / 180;
  // Sine for x and cosine for y make the angle start at the top and run clockwise: 60 degrees
  // gives about [217, 125]. The opposite angle on the node makes a prize stand upright when its
  // sector reaches the top.
  return {
    name: `Sector${i + 1}`,
    pos: [250 * Math.sin(radians), 250 * Math.cos(radians)],
    angle: -turn,
    children: [item],
  };
});

const LAMPS = 12;
const lamps = Array.from({ length: LAMPS }, (_, i): NodeData => {
  const turn = (i * 2 * Math.PI) / LAMPS;
  return image('ui/glow', {
    name: `Lamp${i}`,
    pos: [394 * Math.sin(turn), 394 * Math.cos(turn)],
    scale: 0.2,
  });
});

/** Lights that run around the wheel. With each step, every lamp takes the opacity of the previous lamp. */
const lights = (length: number, glow: readonly number[]): Clip => ({
  length,
  tracks: lamps.map(({ name = '' }, i) => {
    // Adding `LAMPS` keeps the index from going negative. The length of `glow` must divide
    // `LAMPS`, or the pattern would break between the last lamp and the first. With [255, 130, 30,
    // 0], lamp 1 gets [0, 255, 130, 30, 0], one step behind lamp 0. The repeated first value makes
    // the clip end as it began, so that it can loop without a jump.
    const turns = [...glow, glow[0]!].map((_, step) => glow[(step + LAMPS - i) % glow.length]!);
    return fade(name, ...every(length / glow.length, turns, 'sineInOut'));
  }),
});

/**
 * Six values 0.15 s apart fill the 0.75 s exactly, and the last one leaves the highlight fully
 * opaque.
 */
const flash: Clip = { length: 0.75, tracks: [fade('.', ...every(0.15, [60, 255, 60, 255, 60, 255]))] };

const SPARKS = 10;
const sparks = Array.from({ length: SPARKS }, (_, i) => image('ui/star', { name: `Spark${i}` }));

/**
 * The sparks fly from the centre to an ellipse that reaches 300 to each side and 220 up and down;
 * spark 0 ends at [300, 0]. They begin to fade at 0.4 s and are gone when the clip ends. The
 * tracks find their nodes by name, hence the numbered names.
 */
const burst: Clip = {
  length: 0.9,
  tracks: sparks.flatMap(({ name = '' }, i) => {
    const turn = (i * 2 * Math.PI) / SPARKS;
    return [
      move(name, [0, 0, 0, 'cubicOut'], [0.9, 300 * Math.cos(turn), 220 * Math.sin(turn)]),
      fade(name, [0.4, 255], [0.9, 0]),
    ];
  }),
};

/** Highlights the winning sector. */
const selected = image('ui/wheel/won', {
  name: 'selected',
  active: false,
  pos: [0, middle[1] + 181],
  with: [part(ClipPlayer, { clips: { animation: flash } })],
});

/**
 * `Burst` sits 250 above the centre, in the middle of the top sector, so the effects suit a wheel
 * that stops with the winning sector at the top. This is a plain node and not a prefab, so even
 * the references to its own children start at the root of the pop-up.
 */
const result: NodeData = {
  name: 'resultAni',
  pos: middle,
  with: [
    part(TurnTableResultAni, {
      selectedAni: ref(`${contentPath}/selected`, ClipPlayer),
      explodeAni: ref(`${contentPath}/resultAni/Burst`, ClipPlayer),
      pointAni: ref(`${contentPath}/resultAni/Lamps`, ClipPlayer),
    }),
  ],
  children: [
    {
      name: 'Lamps',
      with: [
        part(ClipPlayer, {
          clips: { animation1: lights(2.4, [40, 255]), animation2: lights(0.48, [255, 130, 30, 0]) },
        }),
      ],
      children: lamps,
    },
    {
      name: 'Burst',
      active: false,
      pos: [0, 250],
      with: [part(ClipPlayer, { clips: { animation: burst } })],
      children: sparks,
    },
  ],
};

/** The wheel of fortune. */
export const Turntable = popUp('Turntable', {
  with: [
    part(PopupCloseBtn),
    part(PopupOf, { type: TurnTablePop }),
    part(TurnTableUIView, {
      itemLayerNode: ref(`${contentPath}/rewardLayer`),
      desLabel: ref(`${contentPath}/Count/desLabel`, Label),
      resultAni: ref(`${contentPath}/resultAni`),
      plainColor: red,
      wonColor: hex('#fff043'),
    }),
    part(TurnTableRotationAni, {
      ground: ref(`${contentPath}/ground`),
      rewardLayer: ref(`${contentPath}/rewardLayer`),
      turns: 4,
      times: { wait: 1, turn: 3.5 },
    }),
  ],
  node: {
    pos: [0, -60],
    with: [
      part(IntervalLoopAni, {
        btnAni: ref(`${contentPath}/getRewardBtn/Shine`, ClipPlayer),
        timeInterval: 1,
      }),
      part(CloseIfRefused),
    ],
    children: [
      image('ui/word/幸运大转盘@120', { name: 'Title', pos: [0, 676] }),
      image('ui/wheel', { name: 'ground', pos: middle }),
      selected,
      { name: 'rewardLayer', pos: middle, children: sectors },
      result,
      image('ui/wheel/pointer', { name: 'pointer', pos: [0, 514] }),
      use(
        prefab(
          videoButton('getRewardBtn', {
            text: '看视频抽奖',
            key: 'video_turntable',
            view: TurnTableAdbuttonView,
            pos: [0, -450],
            size: [480, 140],
            with: [part(TurnTableFinish)],
            children: [shine([480, 140], { loop: false })],
          }),
        ),
        { with: [part(Button, { clicks: [call('PopUpView', TurnTableUIView, 'getRewardHandler')] })] },
      ),
      image('ui/strip', {
        name: 'Count',
        pos: [0, -566],
        size: [420, 64],
        children: [{ name: 'desLabel', with: [part(Label, { fontSize: 34, color: gold })] }],
      }),
    ],
  },
  close: { pos: [440, 480] },
});

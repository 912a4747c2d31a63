/*
 * Builds the two entry buttons, for tasks and for the wheel, at mirrored positions left and right
 * of the centre. Both take their plate, icon and title from one helper, which also puts a
 * ClipPlayer with the same two clips on a node named Ani. Neither clip starts by itself here: each
 * button hands that player to a component through a ref to Ani, so the node and clip names have to
 * stay in step with those components.
 */
import {
  Button,
  bottom,
  type Clip,
  ClipPlayer,
  call,
  Label,
  type NodeData,
  part,
  prefab,
  ref,
  Sprite,
} from '../engine';
import { ButtonEventKey } from '../hall/reports/analytics';
import { TaskGameEntryBtn as TaskEntry } from '../hall/tasks/entryButton';
import { TurnTableEntryBtn, TurnTableEntryBtnView } from '../hall/wheel/entryButton';
import { ButtonAniStateComp } from '../toolkit';
import { every, show, turn } from './motion';
import { bar, image } from './shared';
import { caption, gold } from './textStyles';
import { fadeTimes } from './windows';

// The buttons for tasks and the wheel, below the start button.

const size = [270, 230] as const;

/**
 * Writes the same two tracks as the swinging clip, with the icon upright and the glow hidden, so
 * that playing it clears whatever the other clip left behind. A track added to one clip needs its
 * counterpart in the other.
 */
const rest: Clip = { length: 1, tracks: [turn('Icon', [0, 0]), show('Glow', [0, false])] };

/** The icon swings briefly, then pauses. */
const swing: Clip = {
  length: 4,
  tracks: [turn('Icon', ...every(0.13, [0, 12, -12, 8, -8, 0], 'sineInOut')), show('Glow', [0, true])],
};

/** The contents of an entry button: background, title, and an icon that extends above the button. */
const entry = (path: string, title: string): NodeData[] => [
  image('ui/plate', { name: 'Plate', size }),
  {
    name: 'Ani',
    pos: [0, 88],
    with: [part(ClipPlayer, { clips: { animation1: rest, animation2: swing } })],
    children: [image('ui/glow', { name: 'Glow', active: false, scale: 0.7 }), image(path, { name: 'Icon' })],
  },
  { name: 'Title', pos: [0, -12], with: [caption(title, 44)] },
];

/**
 * Shared by the small line under each title. It holds no text, since the wheel's progress line
 * gets its text through progressDes.
 */
const hint = { fontSize: 24, color: gold } as const;

/**
 * Here TaskEntry gets the ClipPlayer directly, and also the windows' common fade-out time.
 */
export const TaskGameEntryBtn = prefab({
  name: 'TaskGameEntryBtn',
  pos: [-375, bottom(160, 0.1)],
  size,
  with: [
    part(Button, { clicks: [call('.', TaskEntry, 'openHandler')] }),
    part(TaskEntry, { aniNode: ref('Ani', ClipPlayer), fadeOut: fadeTimes.fadeOut }),
  ],
  children: [
    ...entry('ui/icon/bullseye@150', '任务'),
    { name: 'Hint', pos: [0, -64], with: [part(Label, { ...hint, text: '完成任务领红包' })] },
  ],
});

/**
 * Here the ClipPlayer goes to ButtonAniStateComp, and the view reaches the animation through that
 * component.
 */
export const lotteryBtn = prefab({
  name: 'lotteryBtn',
  pos: [375, bottom(160, 0.1)],
  size,
  with: [
    part(Button, { clicks: [call('.', TurnTableEntryBtn, 'openHandler')] }),
    part(TurnTableEntryBtn),
    part(TurnTableEntryBtnView, {
      progressBar: ref('Bar/Fill', Sprite),
      progressDes: ref('progressDes', Label),
      btnAniComp: ref('.', ButtonAniStateComp),
    }),
    part(ButtonAniStateComp, { skeletonAni: ref('Ani', ClipPlayer) }),
    part(ButtonEventKey, { key: 'button_lotteryBtn' }),
  ],
  children: [
    ...entry('ui/wheel/small', '大转盘'),
    bar({ name: 'Bar', pos: [0, -46], size: [190, 22] }),
    { name: 'progressDes', pos: [0, -76], with: [part(Label, hint)] },
  ],
});

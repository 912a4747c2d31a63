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
import { bar, caption, gold, image } from './shared';

// Beside the start button: the ways to tasks and to the wheel.

const size = [180, 180] as const;

const rest: Clip = { length: 1, tracks: [turn('Icon', [0, 0]), show('Glow', [0, false])] };

/** Swings for a moment, then leaves the eye in peace. */
const swing: Clip = {
  length: 4,
  tracks: [turn('Icon', ...every(0.13, [0, 12, -12, 8, -8, 0], 'sineInOut')), show('Glow', [0, true])],
};

const icon = (path: string): NodeData => ({
  name: 'Ani',
  pos: [0, 42],
  with: [part(ClipPlayer, { clips: { animation1: rest, animation2: swing } })],
  children: [image('ui/glow', { name: 'Glow', active: false, scale: 0.7 }), image(path, { name: 'Icon' })],
});

const title = (text: string): NodeData => ({ name: 'Title', pos: [0, -58], with: [caption(text, 40)] });

export const TaskGameEntryBtn = prefab({
  name: 'TaskGameEntryBtn',
  pos: [-420, bottom(730)],
  size,
  with: [
    part(Button, { clicks: [call('.', TaskEntry, 'openHandler')] }),
    part(TaskEntry, { aniNode: ref('Ani', ClipPlayer) }),
  ],
  children: [icon('ui/icon/bullseye@140'), title('任务')],
});

export const lotteryBtn = prefab({
  name: 'lotteryBtn',
  pos: [420, bottom(730)],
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
    icon('ui/wheel/small'),
    title('大转盘'),
    bar({ name: 'Bar', pos: [0, -98], size: [190, 26] }),
    { name: 'progressDes', pos: [0, -130], with: [part(Label, { fontSize: 24, bold: true, color: gold })] },
  ],
});

/*
 * Builds the task list and the window that hands out a task's reward. In `TaskPopUp`, the list
 * view and the item pool receive the same `taskItem` prefab, and rows go into `List/content`, the
 * node that `ScrollArea` scrolls. That node starts with height 0 and is anchored at its top, so
 * the `Stack` can let it grow downwards. `TaskGainPopUp` reuses the parts and children of
 * `luckyPacket` and adds a title, a video button and a quiet button for declining. Its
 * `TaskGainView` writes to `Packet/Letter/Amount`, so `luckyPacket` has to keep a label at that
 * path.
 */
import {
  Button,
  type Clip,
  ClipPlayer,
  Label,
  part,
  prefab,
  ref,
  ScrollArea,
  Sprite,
  Stack,
} from '../engine';
import { TaskFinishReward, TaskGainView, TaskGetRewardBtn } from '../hall/tasks/claim';
import { TaskGainPopView, TaskPopView } from '../hall/tasks/interfaces';
import { TaskAcceptBtn, TaskItemPool, TasksListView, TaskUIView, TaskView } from '../hall/tasks/window';
import { StartGameBtn } from '../table/round/start';
import { IntervalLoopAni, OperationView, PopupOf, StateView } from '../toolkit';
import { button, quietButton } from './buttons';
import { luckyPacket } from './luckyPacket';
import { every, turn } from './motion';
import { image, paleBar } from './shared';
import { shine } from './shine';
import { brown, caption, red } from './textStyles';
import { videoButton } from './videoButton';
import { contentPath, panel, popUp } from './windows';

/**
 * Six angles 0.1 apart put the keys at 0, 0.1 and so on up to 0.5. The clip has length 2, so the
 * packet shakes for 0.5 and then rests for 1.5 before the loop repeats. The first and last angles
 * are both 0, which keeps the loop from jumping.
 */
const shake: Clip = { length: 2, tracks: [turn('.', ...every(0.1, [0, 9, -9, 6, -6, 0]))] };

/**
 * Shared by `awardBtn` and `goBtn`, which take the same place in a row. `shine` gets the same
 * size, so it stays matched to its button. `as const` keeps the size a pair instead of a
 * `number[]`.
 */
const small = { size: [216, 88] } as const;

/**
 * The refs start at the root of this prefab, even on inner nodes: the `StateView` on `iconLayer`
 * still names `iconLayer/reward`. The two buttons are prefabs of their own, so `.` and `Shine`
 * start at the button. The `states` lists have no keys, so position alone identifies a state; keep
 * their order. The description starts at x = -290 and wraps at 480, so it ends by 190, just before
 * the reward text, which starts at 312 - 115 = 197 at its widest.
 */
const taskItem = prefab(
  image('ui/row', {
    name: 'taskItem',
    size: [880, 190],
    with: [
      part(TaskView, {
        iconLayer: ref('iconLayer', StateView),
        stateLayer: ref('stateLayer', StateView),
        rewardDesTxt: ref('rewardDesTxt', Label),
        taskDes: ref('taskDes', Label),
        taskProgress: ref('Bar/Fill', Sprite),
        progressDesTxt: ref('progressDesTxt', Label),
      }),
      part(TaskGetRewardBtn, { awardBtn: ref('stateLayer/awardBtn') }),
    ],
    children: [
      {
        name: 'iconLayer',
        pos: [-362, 0],
        with: [part(StateView, { states: [ref('iconLayer/reward'), ref('iconLayer/packet')] })],
        children: [
          image('ui/icon/money-bag@110', { name: 'reward' }),
          image('ui/icon/red-envelope@110', {
            name: 'packet',
            active: false,
            with: [part(ClipPlayer, { clips: { animation: shake }, autoplay: 'animation', loop: true })],
          }),
        ],
      },
      {
        name: 'taskDes',
        pos: [-290, 34],
        anchor: [0, 0.5],
        with: [
          part(Label, {
            text: '完成10局对局',
            fontSize: 38,
            lineHeight: 44,
            wrap: 480,
            align: 'left',
            bold: true,
            color: brown,
          }),
        ],
      },
      {
        name: 'rewardDesTxt',
        pos: [312, 54],
        with: [part(Label, { text: '最高8元', fontSize: 36, bold: true, color: red, maxWidth: 230 })],
      },
      paleBar({ name: 'Bar', pos: [-115, -48], size: [350, 30] }),
      {
        name: 'progressDesTxt',
        pos: [118, -48],
        with: [part(Label, { text: '85%', fontSize: 28, color: brown })],
      },
      {
        name: 'stateLayer',
        pos: [312, -24],
        with: [
          part(StateView, {
            states: [ref('stateLayer/awardBtn'), ref('stateLayer/goBtn'), ref('stateLayer/done')],
          }),
        ],
        children: [
          prefab(
            button('awardBtn', 'orange', '领取', {
              ...small,
              with: [
                part(Button),
                part(IntervalLoopAni, { btnAni: ref('Shine', ClipPlayer), timeInterval: 1 }),
              ],
              children: [shine(small.size, { loop: false })],
            }),
          ),
          prefab(
            button('goBtn', 'teal', '去完成', {
              ...small,
              with: [
                part(Button),
                part(OperationView, { btn: ref('.', Button) }),
                part(StartGameBtn),
                part(TaskAcceptBtn),
              ],
            }),
          ),
          {
            name: 'done',
            children: [
              image('ui/check/tick', { name: 'Tick', pos: [-62, 0] }),
              {
                name: 'Text',
                pos: [24, 0],
                with: [part(Label, { text: '已领取', fontSize: 34, color: brown })],
              },
            ],
          },
        ],
      },
    ],
  }),
);

/** The list of tasks and their rewards. */
export const TaskPopUp = popUp('TaskPopUp', {
  with: [
    part(PopupOf, { type: TaskPopView }),
    part(TaskUIView),
    part(TasksListView, { itemPrefab: taskItem, itemParent: ref(`${contentPath}/List/content`) }),
    part(TaskItemPool, { taskItemPrefab: taskItem }),
  ],
  node: {
    pos: [0, -60],
    children: [
      panel(960, 760, '任务'),
      {
        name: 'List',
        pos: [0, -26],
        size: [880, 636],
        with: [part(ScrollArea, { content: ref(`${contentPath}/List/content`) })],
        children: [
          {
            name: 'content',
            size: [880, 0],
            anchor: [0.5, 1],
            with: [part(Stack, { axis: 'y', gap: 18, hug: true })],
          },
        ],
      },
    ],
  },
  close: { pos: [450, 340] },
});

/** Offers the reward for a completed task. */
export const TaskGainPopUp = popUp('TaskGainPopUp', {
  with: [part(PopupOf, { type: TaskGainPopView })],
  node: {
    pos: [0, -60],
    with: [
      ...luckyPacket.with,
      part(TaskGainView, { awardLabel: ref(`${contentPath}/Packet/Letter/Amount`, Label) }),
    ],
    children: [
      ...luckyPacket.children,
      image('ui/word/任务奖励@130', { name: 'Title', pos: [0, 620] }),
      videoButton('videoBtn', {
        text: '看视频领取',
        key: 'video_task',
        pos: [0, -290],
        size: [520, 140],
        with: [part(TaskFinishReward)],
      }),
    ],
  },
  close: quietButton({
    pos: [0, -520],
    size: [420, 130],
    children: [{ name: 'Caption', with: [caption('放弃领取', 42)] }],
  }),
});

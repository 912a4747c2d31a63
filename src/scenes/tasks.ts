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
import { OperationView } from '../table/turns/operationView';
import { IntervalLoopAni, PopupOf, StateView } from '../toolkit';
import { luckyPacket } from './luckyPacket';
import { every, turn } from './motion';
import { bar, brown, button, caption, image, inside, panel, popUp, red } from './shared';
import { shine } from './shine';
import { videoButton } from './videoButton';

const shake: Clip = { length: 2, tracks: [turn('.', ...every(0.1, [0, 9, -9, 6, -6, 0]))] };

const small = { size: [210, 92] } as const;

const taskItem = prefab(
  image('ui/row', {
    name: 'taskItem',
    size: [880, 170],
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
        pos: [-280, 40],
        anchor: [0, 0.5],
        with: [part(Label, { text: '完成10局对局', fontSize: 38, bold: true, color: brown })],
      },
      {
        name: 'rewardDesTxt',
        pos: [170, 40],
        anchor: [1, 0.5],
        with: [part(Label, { text: '最高8元', fontSize: 34, bold: true, color: red })],
      },
      bar({ name: 'Bar', pos: [-100, -34], size: [360, 30] }),
      {
        name: 'progressDesTxt',
        pos: [132, -34],
        with: [part(Label, { text: '85%', fontSize: 28, color: brown })],
      },
      {
        name: 'stateLayer',
        pos: [310, 0],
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

/** What the player can do for a reward. */
export const TaskPopUp = popUp('TaskPopUp', {
  with: [
    part(PopupOf, { type: TaskPopView }),
    part(TaskUIView),
    part(TasksListView, { itemPrefab: taskItem, itemParent: ref(`${inside}/List/content`) }),
    part(TaskItemPool, { taskItemPrefab: taskItem }),
  ],
  node: {
    pos: [0, -60],
    children: [
      panel(960, 720, '任务'),
      {
        name: 'List',
        pos: [0, -29],
        size: [880, 590],
        with: [part(ScrollArea, { content: ref(`${inside}/List/content`) })],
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
  close: { pos: [450, 290] },
});

/** The reward of a finished task. */
export const TaskGainPopUp = popUp('TaskGainPopUp', {
  with: [part(PopupOf, { type: TaskGainPopView })],
  node: {
    pos: [0, -60],
    with: [
      ...luckyPacket.with,
      part(TaskGainView, { awardLabel: ref(`${inside}/Packet/Letter/Amount`, Label) }),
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
  close: image('ui/strip', {
    pos: [0, -540],
    size: [300, 80],
    children: [{ name: 'Caption', with: [caption('放弃领取', 36)] }],
  }),
});
